namespace Varoland;

/// <summary>
/// One sign-in or sign-out. A player who comes back from the browser and stays in the game without having finished there gave it up.
/// </summary>
sealed class SignInBehavior : Component
{
    const double MaxSecondsToWaitForAuthReply = 3;

    double watchedSince = double.PositiveInfinity;

    public required AuthClient Client { get; init; }

    public void SignIn(Action<AuthClient> done, Action<string> failed) =>
        StartRoutine(Run("Sign-in", Client.LoginAsync(LanguageManager.GetInstance().CountryCode), done, failed));

    public void SignOut(string idToken, Action<AuthClient> done, Action<string> failed) =>
        StartRoutine(Run("Sign-out", Client.LogoutAsync(idToken), done, failed));

    public void Cancel() => Client.Browser.Cancel();

    IEnumerator<Wait> Run(string what, Task<string?> work, Action<AuthClient> done, Action<string> failed)
    {
        Host.Log.Info($"SSO - {what}");
        yield return Wait.Until(work);
        string? error = work.Result;
        if (error != null)
            Host.Log.Info("SSO AuthClient - Error authenticating: " + error);
        Object.Destroy();
        if (error == null)
            done(Client);
        else
            failed(Client.Browser.IsCanceled ? $"{what} was cancelled by the user" : $"Failed to perform {what.ToLowerInvariant()}");
    }

    protected override void AppFocused(bool focused) => watchedSince = focused ? Time.RealNow : double.PositiveInfinity;

    protected override void EachFrame()
    {
        if (Time.RealNow - watchedSince <= MaxSecondsToWaitForAuthReply || Client.Browser.HasReplied)
            return;
        watchedSince = double.PositiveInfinity;
        Cancel();
    }
}
