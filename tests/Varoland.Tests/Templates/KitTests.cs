/*
 * Lays out one screen with the game's controls, uses them through the simulated hand and saves
 * three pictures of it for people to look at. The pictures are not compared with anything; what
 * can fail is the typed amount, the chosen option, a logged error or a control that the hand can't
 * find. Fonts and pictures are set up before the controls are made, since these draw on both.
 */
using static Engine.Building;

namespace Varoland.Tests;

public class KitTests
{
    /// <summary>One of each control in the game's look: usable by hand, and left as a picture.</summary>
    [Fact]
    public void EveryControlCanBeUsed()
    {
        using var host = new Host(
            new()
            {
                Width = 1280,
                Height = 720,
                Seed = 1,
            }
        )
        {
            Pictures = new DrawnPictures(),
        };
        foreach (string weight in new[] { "Bold", "ExtraBold", "Black" })
            host.Fonts.Add(weight, Path.Combine(ContentReader.Folder, "fonts", $"MPlusRounded1c-{weight}.ttf"), bold: "Black");
        // The query runs only when the list below takes its rows, so each button is made once.
        // Every fourth row has the other colour, to tell rows apart when scrolling.
        var rows = Enumerable.Range(1, 20).Select(i => Kit.TextButton("Row" + i, "Row " + i, 284, 41, i % 4 == 0 ? Kit.Grape : Kit.Sky));
        var money = host.Pictures!.Find("Textures/UI/ui_icon_cash_2");
        var off = Kit.TextButton("Dear", "18,900", 213, 50, Kit.Green, money);
        // Shows the look of a button that can't be pressed, so it is never clicked.
        off.Get<Button>()!.Interactable = false;
        Kit.Screen(
            Kit.Ground("Ground", Kit.Cream, Color.Parse("FFF0DA")),
            Rect("Left", 420, 620, new Column { Spacing = 16 })
                .At(-280, 0)
                .Add(
                    Kit.Field("Name", "What is your market called?", 398),
                    Kit.Field("Amount", "Amount", 213, InputContent.Integer, 6),
                    Kit.Slider("Volume", 398),
                    Kit.Choice("Friend", 398),
                    Rect("Buttons", 420, 64, new Row { Spacing = 12 })
                        .Add(
                            Kit.TextButton("Buy", "680", 171, 63, Kit.Green, money),
                            Kit.SignButton("Close", "close", 55, Color.Parse("FF6F6F"))
                        ),
                    off
                ),
            Rect("Right", 420, 620).At(280, 0).Add(Kit.List("List", rows: [.. rows]))
        );
        // The options are filled in after the layout, as the dropdown is found through the
        // finished screen.
        var choice = host.Find<Dropdown>()!;
        choice.SetOptions([new("Anna", money), new("Bert", money), new("Carla", money)]);

        var hand = host.Hand;
        hand.Wait(0.1);
        hand.Click("Name");
        hand.Type("Sunny Corner");
        hand.Click("Amount");
        // Eight digits are typed into a field that takes six, so 123456 must remain.
        hand.Type("12345678");
        // Hidden handles are left out of the search, so that the drag takes hold of one that can
        // be seen.
        hand.Drag(host.Find("Handle", inactive: false)!, new Vector2(100, 0));
        Keep("written");
        hand.Click("Friend");
        // Gives the list of options time to open before it is pictured and clicked.
        hand.Wait(0.2);
        Keep("open");
        hand.Click("Carla");
        // The last of the twenty rows, which the hand has to reach before it can click.
        hand.Click("Row20");
        hand.Move(hand.PointOn(hand.Find("Buy")));
        // The button is held and not let go, because the pressed look is what the next picture is
        // for.
        hand.Down();
        hand.Wait(0.2);
        Keep("pressed");
        // Options count from zero, so Carla, the third, is 2.
        Assert.Equal(("123456", 2), (host.Find("Amount")!.Get<InputField>()!.Text, choice.Value));
        Assert.Equal(0, host.Log.ErrorCount);

        // The files go to a folder beside the test program and replace those of the run before.
        void Keep(string name)
        {
            string folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
            File.WriteAllBytes(Path.Combine(folder, $"kit-{name}.png"), host.Screen.ToPng());
        }
    }
}
