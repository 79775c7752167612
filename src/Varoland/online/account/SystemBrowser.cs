using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;
using System.Web;
using Duende.IdentityModel.OidcClient.Browser;

namespace Varoland;

/// <summary>Shows a page in the player's browser and waits until it leads back to this machine.</summary>
sealed class SystemBrowser : IBrowser, IDisposable
{
    const int MOST_TRIES = 20;

    readonly Host host = Host.Current;

    /// <summary>What the browser shows in the end.</summary>
    readonly (string Title, string Message) farewell = (
        LanguageManager.GetString("sign_in_page_title"),
        LanguageManager.GetString("sign_in_page_message")
    );

    readonly CancellationTokenSource ending = new();
    HttpListener listener = new();

    public bool IsCanceled => ending.IsCancellationRequested;

    /// <summary>Also ends what is being asked before or after the browser's page.</summary>
    public CancellationToken GivenUp => ending.Token;

    /// <summary>The system says that it has opened one.</summary>
    public bool HasOpened { get; private set; }

    /// <summary>Leads to the page from any browser of this computer, and is short enough to be typed. Nothing before there is a page.</summary>
    public string? Shortcut { get; private set; }

    public void Cancel() => ending.Cancel();

    public void Dispose() => listener.Close();

    /// <summary>
    /// Listens for the browser's way back, and tells where: on this machine at any port that is free, unless the address names one.
    /// </summary>
    public string Listen(string address)
    {
        var back = new UriBuilder(address);
        bool isAnyPort = back.Uri.IsLoopback && back.Uri.IsDefaultPort;
        for (int tries = 1; ; tries++)
        {
            if (isAnyPort)
                back.Port = FindFreePort();
            listener = new() { Prefixes = { back.Uri.GetLeftPart(UriPartial.Authority) + "/" }, IgnoreWriteExceptions = true };
            try
            {
                listener.Start();
                return isAnyPort ? back.ToString() : address;
            }
            catch (HttpListenerException) when (isAnyPort && tries < MOST_TRIES)
            {
                // Another program has taken the port meanwhile.
            }
        }
    }

    static int FindFreePort()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return ((IPEndPoint)free.LocalEndpoint).Port;
    }

    public async Task<BrowserResult> InvokeAsync(BrowserOptions options, CancellationToken cancellationToken = default)
    {
        var back = new Uri(options.EndUrl);
        // Any page can call this port, but only the service knows what was asked.
        string? state = StateOf(new(options.StartUrl));
        host.Post(() =>
        {
            HasOpened = host.Links.Open(options.StartUrl);
            Shortcut = back.Authority;
            // Players can open a browser themselves, but not for a page on which they have nothing to do.
            if (!HasOpened && options.DisplayMode == DisplayMode.Hidden)
                Cancel();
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
                return new() { ResultType = IsCanceled ? BrowserResultType.UserCancel : BrowserResultType.Timeout, Error = "No reply" };
            }
            bool isShortcut = caller.Request.Url?.AbsolutePath == "/" && back.AbsolutePath != "/",
                // Browsers ask for icons, too.
                isReply = caller.Request.Url is { } url && url.AbsolutePath == back.AbsolutePath && StateOf(url) == state;
            try
            {
                if (isShortcut)
                {
                    caller.Response.Redirect(options.StartUrl);
                    caller.Response.Close();
                }
                else
                    await Answer(caller.Response, isReply);
            }
            catch (ExternalException)
            {
                // A browser that hangs up has said all that it had to say. On Windows the listener minds if it does so before the first word.
            }
            if (isReply)
                return new() { ResultType = BrowserResultType.Success, Response = caller.Request.Url!.ToString() };
        }
    }

    static string? StateOf(Uri page) => HttpUtility.ParseQueryString(page.Query)["state"];

    async Task Answer(HttpListenerResponse response, bool isReply)
    {
        response.StatusCode = isReply ? 200 : 404;
        response.ContentType = "text/html; charset=utf-8";
        if (isReply)
            await response.OutputStream.WriteAsync(
                Encoding.UTF8.GetBytes(Backend.Page.Write(farewell.Title, $"<p>{Backend.Page.Escape(farewell.Message)}</p>"))
            );
        response.Close();
    }
}
