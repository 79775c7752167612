namespace Varoland.Tests;

public sealed class AccountTests : OnlineHost
{
    [Fact]
    public void WhoeverCannotSignInStaysWhoTheyWere()
    {
        ThePlayer.SetPlayerId("me");
        ThePlayer.Get<OAuthService>()!.Endpoint.Path = "nowhere";
        Assert.Equal(AccountSession.Outcome.Silent, Answer<AccountSession.Outcome>(AccountSession.SignIn));
        Assert.Equal(("me", false), (ThePlayer.GetPlayerId(), ThePlayer.IsSignedIn));
    }

    [Fact]
    public void AGameThatCannotBeSentKeepsItsAccount()
    {
        ThePlayer.SetPlayerId("nobody that the server knows");
        ThePlayer.SetPlayerSubId("account");
        Assert.Equal(AccountSession.Outcome.Failed, Answer<AccountSession.Outcome>(AccountSession.SignOut));
        Assert.True(ThePlayer.IsSignedIn);
    }
}
