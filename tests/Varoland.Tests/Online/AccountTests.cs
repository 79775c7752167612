namespace Varoland.Tests;

public sealed class AccountTests : OnlineHost
{
    static PlayerManager Player => PlayerManager.GetInstance();

    [Fact]
    public void WhoeverCannotSignInStaysWhoTheyWere()
    {
        host.Links.Opener = null;
        Player.SetPlayerId("me");
        Assert.Equal(AccountSession.Outcome.Failed, Answer<AccountSession.Outcome>(AccountSession.SignIn));
        Assert.Equal(("me", false), (Player.GetPlayerId(), Player.IsSignedIn));
    }

    [Fact]
    public void AGameThatCannotBeSentKeepsItsAccount()
    {
        Player.SetPlayerId("nobody that the server knows");
        Player.SetPlayerSubId("account");
        Assert.Equal(AccountSession.Outcome.Failed, Answer<AccountSession.Outcome>(AccountSession.SignOut));
        Assert.True(Player.IsSignedIn);
    }
}
