using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.HttpOverrides;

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
        var site = context.Site();
        // Browsers say where a form comes from, and to addresses that they don't trust at least the page. Earlier ones say no more to any.
        bool isElsewhere = request.Headers["Sec-Fetch-Site"].ToString() is { Length: > 0 } from
            ? from is not ("none" or "same-origin")
            : request.Headers.Origin.ToString() is { Length: > 0 } page && page != site.Origin(request);
        bool isCalled = site.IsCalled(request.Host.Host);
        if (!isCalled)
            site.Warn(
                context,
                $"Requests for {request.Host.Host} are refused, as this server has another name. A proxy must pass on the right one"
            );
        if (site.IsBehindProxy && !request.Headers.ContainsKey(ForwardedHeadersDefaults.XOriginalForHeaderName))
            site.Warn(
                context,
                "A request doesn't say who asks. If it came through the proxy, that must add X-Forwarded-For: "
                    + "else all players count as one, and one of them can lock out the others"
            );
        if (isElsewhere || !isCalled)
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
            "default-src 'none'; style-src 'unsafe-inline'; img-src 'self' data:; font-src 'self'; frame-ancestors 'none'";
        try
        {
            await next(context);
        }
        catch (Exception e) when (e is ConnectionResetException or { InnerException: ConnectionResetException })
        {
            // Whoever hangs up in the middle of a word could fill the log, and the disk with it.
            context.Abort();
        }
        catch (BadHttpRequestException e)
        {
            // Such as a body that is too large, or ends too early.
            context.Response.StatusCode = e.StatusCode;
        }
    }
}
