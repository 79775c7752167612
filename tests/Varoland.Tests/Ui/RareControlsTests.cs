/*
 * Builds a debug sheet of controls and works it with simulated clicks, then reads the results back
 * from the components and writes a screenshot beneath the test's base directory.
 */
namespace Varoland.Tests;

public sealed class RareControlsTests : EmptyScreen
{
    [Fact]
    public void KeysReportTheirNumberAndFriendsAreChosenByFace()
    {
        host.Pictures = new DrawnPictures();
        var sheet = host.Templates.Build("Debug/KitStates", TheUI!.CanvasScreen.Object)!;
        host.Hand.Wait(0.2);
        // The number grows 1, 10, 107; Delete takes the 7 off, and 3 makes it 103.
        foreach (string key in new[] { "1", "0", "7", "Delete", "3" })
            host.Hand.Click(key);
        Assert.Equal("103", sheet.Find("Number")!.Get<Text>()!.Value);
        // A button counts only if it can be pressed and is usable; "Shut" must fail at least one.
        Assert.Equal(
            [true, false],
            new[] { "Open", "Shut" }.Select(name => host.Hand.CanPress(sheet.Find(name)!) && sheet.Find(name)!.Get<Button>()!.IsUsable)
        );
        host.Hand.Click("Friends");
        host.Hand.Wait(0.3);
        string folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "kit-states.png"), host.ToPng());
        host.Hand.Click("Cleo");
        Assert.Equal(2, sheet.Below<Dropdown>()!.Value);
    }
}
