namespace Backend;

/// <summary>An answer that is passed on in pieces: whoever reads it slowly takes no memory for the whole.</summary>
/// <param name="isLasting">Browsers may keep it for a day.</param>
sealed class Pieces(byte[] content, string type, bool isLasting = false) : IResult
{
    const int SIZE = 1 << 14;

    public async Task ExecuteAsync(HttpContext caller)
    {
        var answer = caller.Response;
        (answer.ContentType, answer.ContentLength) = (type, content.Length);
        if (isLasting)
            answer.Headers.CacheControl = "max-age=86400";
        for (int at = 0; at < content.Length; at += SIZE)
            await answer.Body.WriteAsync(content.AsMemory(at, Math.Min(SIZE, content.Length - at)));
    }
}
