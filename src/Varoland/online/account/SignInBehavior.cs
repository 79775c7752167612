namespace Varoland;

/// <summary>One sign-in or sign-out, for as long as the browser has to do with it.</summary>
sealed class SignInBehavior : Component
{
    /// <summary>The browser answers at once, or not at all.</summary>
    const float SECONDS_AFTER_RETURN = 5;

    bool isSignOut;

    public required AuthClient Client { get; init; }

    public void SignIn(Action<AuthClient> done, Action<string> failed) =>
        StartRoutine(Run("Sign-in", Client.LoginAsync(TheLanguage.CountryCode), done, failed));

    public void SignOut(string idToken, Action<AuthClient> done, Action<string> failed)
    {
        isSignOut = true;
        StartRoutine(Run("Sign-out", Client.LogoutAsync(idToken), done, failed));
    }

    /// <summary>The player has given it up.</summary>
    public bool IsCanceled { get; private set; }

    public void Cancel()
    {
        IsCanceled = !IsLeaving;
        Client.Browser.Cancel();
    }

    /// <summary>Whoever signs out has done their part when the page is open, whatever comes of it there.</summary>
    bool IsLeaving => isSignOut && Client.Browser.HasOpened;

    protected override void AppFocused(bool focused)
    {
        if (focused && IsLeaving)
            Delay(SECONDS_AFTER_RETURN, Cancel);
    }

    IEnumerator<Wait> Run(string what, Task<string?> work, Action<AuthClient> done, Action<string> failed)
    {
        Host.Log.Info($"SSO - {what}");
        yield return Wait.Until(work);
        string? error = work.Result;
        if (error != null)
            Host.Log.Info("SSO AuthClient - Error authenticating: " + error);
        Object.Destroy();
        if (!IsCanceled && (error == null || IsLeaving))
            done(Client);
        else
            failed(IsCanceled ? $"{what} was cancelled by the user" : $"Failed to perform {what.ToLowerInvariant()}");
    }
}
