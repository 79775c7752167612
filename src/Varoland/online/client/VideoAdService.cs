namespace Varoland;

/// <summary>Sponsored films.</summary>
public sealed class VideoAdService(string endpointName) : WebService(endpointName)
{
    public sealed class JsonCommercialVideo
    {
        public string? ThumbnailUrl { get; set; }
        public string? Title { get; set; }
        public string? Url { get; set; }
    }

    public sealed class JsonCommercialVideosList
    {
        public List<JsonCommercialVideo>? Data { get; set; }
    }

    /// <summary>What the asker wants to hear of.</summary>
    public sealed class WebRequest<T>
    {
        public Action<string>? OnError { get; init; }
        public Action? OnFinishedLoading { get; init; }
        public Action<T?>? OnResult { get; init; }
        public Action? OnStartLoading { get; init; }
        public int Timeout { get; init; } = 10;
    }

    /// <summary>A routine for the caller's own component: when that goes, the answer is dropped.</summary>
    public IEnumerator<Wait> GetCommercialVideoByCountry(CountryCode code, WebRequest<JsonCommercialVideosList> callback)
    {
        var uri = GetUri("commercialVideos/random", VaroWebService.QUERY_PARAMETER_COUNTRY_CODE + code.ToString().ToLowerInvariant());
        WebAnswer? answer = null;
        bool isDone = false;
        callback.OnStartLoading?.Invoke();
        new HttpRequest(uri, "GET", null, (_, came) => (answer, isDone) = (came, true)) { Timeout = TimeSpan.FromSeconds(callback.Timeout) }
            .AddHeader(HEADER_FIELD_AUTHORIZATION, Security.GetAuthHeader(""))
            .Send();
        yield return Wait.Until(() => isDone);
        callback.OnFinishedLoading?.Invoke();
        if (answer is not { Status: < 400 })
        {
            string error = answer == null ? "No answer" : $"{answer.Reason} ({answer.Status})";
            Log(error);
            callback.OnError?.Invoke(error);
            callback.OnResult?.Invoke(null);
            yield break;
        }
        Log(answer.Text);
        if (answer.Body.Length > 0)
            callback.OnResult?.Invoke(WireFormat.TryRead<JsonCommercialVideosList>(WireFormat.Wrap(answer.Text)));
    }
}
