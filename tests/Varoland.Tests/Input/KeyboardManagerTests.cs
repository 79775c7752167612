namespace Varoland.Tests;

public sealed class KeyboardManagerTests : SmallHost
{
    [Fact]
    public void TheBackKeyActsOnReleaseUnlessALowerKeyWasHeld()
    {
        var heard = new List<string>();
        var keys = KeyboardManager.GetInstance();
        keys.OnKeyEvent.Listen(host, (key, e) => heard.Add($"{key} {e}"));
        keys.OnBackPressedEvent.Listen(host, () => heard.Add("back"));
        host.Frame();

        host.Receive(new WindowEvent.KeyDown(Key.Escape));
        host.Run(0.1);
        Assert.Equal(["Escape DOWN"], heard);
        host.Receive(new WindowEvent.KeyUp(Key.Escape));
        host.Frame();
        Assert.Equal(["Escape DOWN", "Escape UP", "back"], heard);

        heard.Clear();
        host.Hand.Press(Key.Escape, Key.Return);
        Assert.DoesNotContain("back", heard);
    }
}
