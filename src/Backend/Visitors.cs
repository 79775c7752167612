namespace Backend;

/// <summary>
/// Keeps away what other web pages send through a player's browser: they come under another name, or the browser says that they
/// come from elsewhere.
/// </summary>
static class Visitors
{
    public static async Task Check(HttpContext context, RequestDelegate next)
    {
        var request = context.Request;
        // Browsers name the page behind every form; only to addresses that they trust do they say more.
        bool isElsewhere =
            request.Headers["Sec-Fetch-Site"].ToString() is not ("" or "none" or "same-origin")
            || request.Headers.Origin.ToString() is { Length: > 0 } page && page != context.Site().Root(request);
        if (isElsewhere || !context.Site().IsCalled(request.Host.Host))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        if (!Fields.AreReadable(request))
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        context.Response.Headers.ContentSecurityPolicy =
            "default-src 'none'; style-src 'unsafe-inline'; img-src 'self' data:; font-src data:; frame-ancestors 'none'";
        try
        {
            await next(context);
        }
        catch (BadHttpRequestException e)
        {
            // Such as a body that is too large, or ends too early.
            context.Response.StatusCode = e.StatusCode;
        }
    }
}
