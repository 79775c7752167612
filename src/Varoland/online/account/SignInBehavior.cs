namespace Varoland;

/// <summary>One sign-in or sign-out, for as long as the browser has to do with it.</summary>
sealed class SignInBehavior : Component
{
    public required AuthClient Client { get; init; }

    public void SignIn(Action<AuthClient> done, Action<string> failed) =>
        StartRoutine(Run("Sign-in", Client.LoginAsync(TheLanguage.CountryCode), done, failed));

    public void SignOut(string idToken, Action<AuthClient> done, Action<string> failed) =>
        StartRoutine(Run("Sign-out", Client.LogoutAsync(idToken), done, failed));

    /// <summary>The player has given it up.</summary>
    public bool IsCanceled { get; private set; }

    public void Cancel()
    {
        IsCanceled = true;
        Client.Browser.Cancel();
    }

    IEnumerator<Wait> Run(string what, Task<string?> work, Action<AuthClient> done, Action<string> failed)
    {
        Host.Log.Info($"SSO - {what}");
        yield return Wait.Until(work);
        string? error = work.Result;
        if (error != null)
            Host.Log.Info("SSO AuthClient - Error authenticating: " + error);
        Object.Destroy();
        if (error == null && !IsCanceled)
            done(Client);
        else
            failed(IsCanceled ? $"{what} was cancelled by the user" : $"Failed to perform {what.ToLowerInvariant()}");
    }
}
