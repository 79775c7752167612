using Backend;
using Varoland;

namespace Journeys;

/// <summary>Other players: found, asked, compared with.</summary>
public sealed class SocialJourney
{
    [Fact]
    public async Task ThePictureLeadsToOthers()
    {
        await using var server = await GameServer.Start();
        var host = Playing.Begin(21, server: server.Address);
        var player = PlayerManager.GetInstance();
        Assert.False(host.Hand.Sees("Anna"));
        player.SetPlayerName("Anna");
        player.SetPlayerAvatarId(3);
        player.CreatePlayer();
        host.Hear(() => host.Hand.Sees("Anna"));
        InboxManager.GetInstance().Add(new InboxEntity(), new InboxEntity());
        host.Hand.Wait(0.5);
        host.Keep("social-1-market");
        host.Hand.Click("Button6");
        host.Hand.Wait(1);
        host.Keep("social-2-inbox");
        var menu = UI.GetInstance()!.Find<UISocialMenu>()!;
        Assert.Equal((UISocialMenu.TAB_INBOX, true), (menu.GetCurrentTab(), host.Hand.Sees("2")));
        host.Hand.Click("Toggle1");
        host.Hand.Wait(0.5);
        Assert.False(host.Hand.Sees("2"));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.Equal((false, false), (menu.IsActive, GameManager.GetInstance().PassiveMode));
        // Unread post comes first, whatever was read last.
        host.Hand.Click("Button6");
        host.Hand.Wait(0.5);
        Assert.Equal(UISocialMenu.TAB_INBOX, menu.GetCurrentTab());
        host.End();
    }
}
