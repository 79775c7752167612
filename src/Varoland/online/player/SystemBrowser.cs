/*
 * Runs the browser part of a sign-in for the OIDC client. InvokeAsync listens on the address of
 * EndUrl, has the host open StartUrl, and answers requests until one hits the expected path, the
 * time is up or Cancel is called.
 */
using System.Net;
using System.Text;
using Duende.IdentityModel.OidcClient.Browser;

namespace Varoland;

/// <summary>Shows a page in the player's browser and waits until it leads back to this machine.</summary>
sealed class SystemBrowser : IBrowser
{
    readonly Host host = Host.Current;

    /// <summary>What the browser shows in the end.</summary>
    readonly string farewell = $"""
        <!doctype html><meta charset="utf-8"><title>{Game.Name}</title>
        <body style="font: 700 20px sans-serif; color: #4a3158; background: #fff7e8; text-align: center; margin-top: 20vh">
        <h1>{LanguageManager.GetString("sign_in_page_title")}</h1><p>{LanguageManager.GetString("sign_in_page_message")}
        """;

    /// <summary>
    /// Never renewed, so an instance that was cancelled once ends every later wait at once.
    /// </summary>
    readonly CancellationTokenSource ending = new();

    public bool IsCanceled => ending.IsCancellationRequested;
    public bool HasReplied { get; private set; }

    public void Cancel() => ending.Cancel();

    public async Task<BrowserResult> InvokeAsync(BrowserOptions options, CancellationToken cancellationToken = default)
    {
        var back = new Uri(options.EndUrl);
        // The prefix covers the whole authority, so requests for other paths arrive here too and
        // are sorted out below.
        using var listener = new HttpListener { Prefixes = { back.GetLeftPart(UriPartial.Authority) + "/" } };
        // Listening starts before the page is opened, so that a quick redirect finds someone
        // there.
        listener.Start();
        host.Post(() =>
        {
            // A browser that can't be opened ends the wait at once instead of letting it run into
            // the timeout.
            if (!host.Links.Open(options.StartUrl)) Cancel();
        });
        using var waiting = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, ending.Token);
        waiting.CancelAfter(options.Timeout);
        while (true)
        {
            HttpListenerContext caller;
            try
            {
                caller = await listener.GetContextAsync().WaitAsync(waiting.Token);
            }
            catch (OperationCanceledException)
            {
                // Only Cancel counts as the player's choice; the timeout and the caller's token
                // both give Timeout.
                return new() { ResultType = IsCanceled ? BrowserResultType.UserCancel : BrowserResultType.Timeout, Error = "No reply" };
            }
            // Browsers ask for icons, too.
            bool isReply = caller.Request.Url is { } url && url.AbsolutePath == back.AbsolutePath;
            HasReplied |= isReply;
            await Answer(caller.Response, isReply);
            // The full URL goes back, since its query carries the reply that the client reads.
            if (isReply) return new() { ResultType = BrowserResultType.Success, Response = caller.Request.Url!.ToString() };
        }
    }

    async Task Answer(HttpListenerResponse response, bool isReply)
    {
        response.StatusCode = isReply ? 200 : 404;
        response.ContentType = "text/html; charset=utf-8";
        if (isReply) await response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(farewell));
        response.Close();
    }
}
