/*
 * Fills in the sample form through host.Hand alone, in one long sequence where each step starts
 * from what the last one left. The values are checked together at the end, and pictures are saved
 * on the way.
 */
namespace Engine.Tests;

public class SampleFormTests
{
    /// <summary>Uses every control once, at two window sizes, and leaves pictures for people to look at.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    public void AFormIsFilledInByHand(int width, int height)
    {
        using var host = SampleScreen.Open(width, height);
        var form = SampleForm.Build();
        var hand = host.Hand;
        host.Frame();

        hand.Click("Name");
        hand.Type("Žluťoučký Ελληνικά Кирилица und ein sehr langer Name");
        hand.Press(Key.Left, Key.LeftShift, Key.LeftControl);
        Keep("typed");
        hand.Press(Key.Tab);
        // The field takes integers only, so the x is dropped and "1234" remains.
        hand.Type("12x34");
        hand.Drag(form.Below<Slider>()!.Handle!.Object, new Vector2(120, 5));
        hand.Click("Käse");
        hand.Click("Choice");
        hand.Wait(0.2);
        Keep("choosing");
        hand.Click("Carla");
        hand.Drag(hand.Find("Zeile 5"), new Vector2(0, 200), 0.15);
        hand.Wait(0.1);
        Keep("flung");
        hand.Wait(2);
        hand.Move(hand.PointOn(form.Below<Button>(name: "Kaufen")!.Object));
        hand.Down();
        hand.Wait(0.3);
        Keep("pressed");
        hand.Up();
        Assert.Equal((true, false), (hand.Sees("Kaufen"), hand.Sees("Zeile 40")));
        // The row was out of sight just before, so the click has to scroll to it first, which
        // leaves the list at its end, position 0.
        hand.Click("Zeile 40");
        Assert.True(hand.Sees("Zeile 40"));
        Assert.Equal(0, form.Below<ScrollView>(name: "List")!.VerticalPosition, 0.1f);

        Assert.Equal("1234", form.Below<InputField>(name: "Amount")!.Text);
        Assert.True(form.Below<Toggle>(name: "Käse")!.IsOn);
        Assert.Equal(2, form.Below<Dropdown>()!.Value);
        // The slider starts at 0.4, and 120 pixels are fewer canvas units in the larger window,
        // hence a range.
        Assert.InRange(form.Below<Slider>()!.Value, 0.5f, 0.8f);
        Assert.Equal("", string.Join("\n", host.Log.Errors));

        void Keep(string name)
        {
            string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
            Directory.CreateDirectory(folder);
            // The height in the name keeps the two window sizes from overwriting each other's
            // pictures.
            File.WriteAllBytes(Path.Combine(folder, $"form-{height}-{name}.png"), host.Screen.ToPng());
        }
    }
}
