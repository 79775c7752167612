namespace Varoland;

/// <summary>Shows pictures from the web.</summary>
public static class WebImageLoader
{
    /// <summary>Sets the picture on every image when it arrives; otherwise they keep theirs.</summary>
    public static void LoadInto(Component context, IReadOnlyList<Image> images, string? url, Action<bool> callback) =>
        context.StartRoutine(LoadImageRoutine(url, (isLoaded, picture) =>
            {
                if (isLoaded)
                    foreach (var image in images)
                        image.Picture = picture;
                callback(isLoaded);
            }));

    public static IEnumerator<Wait> LoadImageRoutine(string? url, Action<bool, Picture?> callback)
    {
        Pixels? pixels = null;
        if (Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https")
        {
            var answer = Host.Current.Web.Send(new("GET", uri!));
            yield return Wait.Until(answer);
            if (answer.Result is { Status: < 400 } found)
            {
                var decoding = Task.Run(() => Pixels.Decode(found.Body));
                yield return Wait.Until(decoding);
                pixels = decoding.Result;
            }
        }
        callback(pixels != null, pixels?.ToPicture(uri!.AbsolutePath));
    }
}
