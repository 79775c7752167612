/*
 * Plays slide shows as a player would, by button, key and swipe, and checks which buttons are
 * offered, which page is animated and what is answered at the end. A second test covers
 * explanations shown once, whose callback waits for the end of the show the first time. Waits
 * follow the inputs, because the state is read only after a page has had time to turn.
 */
namespace Varoland.Tests;

public sealed class SlideShowTests : EmptyScreen
{
    /// <summary>
    /// Collects the button ids passed to the dialog's callback; xUnit makes a new instance for each
    /// test, so it starts empty.
    /// </summary>
    readonly List<int> answers = [];

    UIDialogSlideShow Open(SlideShowTag type)
    {
        var dialog = TheDialogs.CreateSlideShowDialog(type, (_, id) => answers.Add(id))!;
        host.Hand.Wait(0.5);
        return dialog;
    }

    static string Offered(UIDialogSlideShow dialog) =>
        string.Join(" ", new[] { "Previous", "Next", "PositiveButton" }.Where(name => dialog.Object.Find(name)!.IsActiveInHierarchy));

    /// <summary>
    /// Naming each page with an enabled animator also catches a page that goes on moving after it
    /// was left.
    /// </summary>
    static string Moving(UIDialogSlideShow dialog) =>
        string.Join(
            " ",
            dialog.AllBelow<UISlideShowPage>().Where(static p => p.Below<Animator>() is { Enabled: true }).Select(static p => p.Name)
        );

    [Fact]
    public void PagesAreTurnedByButtonsByKeyAndBySwipes()
    {
        var dialog = Open(SlideShowTag.BAKING_STATION);
        Assert.Equal(("Next", "Page_1"), (Offered(dialog), Moving(dialog)));
        host.Hand.Click("Next");
        host.Hand.Wait(1);
        Assert.Equal(("Previous Next", "Page_2"), (Offered(dialog), Moving(dialog)));
        host.Hand.Press(Key.Return);
        host.Hand.Wait(1);
        Assert.Equal(("Previous PositiveButton", "Page_3"), (Offered(dialog), Moving(dialog)));
        var middle = new Vector2(host.Screen.Width, host.Screen.Height) / 2;
        // Dragging to the right goes back, here from the third page to the second.
        host.Hand.Drag(middle, middle + new Vector2(300, 0), 0.15);
        host.Hand.Wait(1);
        Assert.Equal("Page_2", Moving(dialog));
        host.Hand.Click("Next");
        host.Hand.Wait(1);
        host.Hand.Click("PositiveButton");
        // One answer in all: turning pages by button, key or swipe must not call back.
        Assert.Equal([4], answers);
    }

    [Fact]
    public void AThingIsExplainedOnce()
    {
        int started = 0;
        SlideShowTag.VARO_GENIUS.ShowOnce(() => started++);
        // The callback is held back while the show is open.
        Assert.Equal(0, started);
        host.Hand.Wait(0.5);
        for (int i = 0; i < 3; i++)
        {
            host.Hand.Press(Key.Return);
            host.Hand.Wait(1);
        }
        Assert.Equal(1, started);
        // The second call runs the callback at once, with no wait and no dialog.
        SlideShowTag.VARO_GENIUS.ShowOnce(() => started++);
        Assert.Equal(2, started);
        Assert.False(TheDialogs.IsDialogShown());
        // Switching help on makes a tag active even though it was already shown.
        TheHelp.SetOn();
        Assert.True(SlideShowTag.VARO_GENIUS.IsActive());
    }
}
