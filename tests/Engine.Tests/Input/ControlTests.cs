/*
 * Works the controls as a player would, with clicks, drags and keys from host.Hand or raw window
 * events, on a screen of 1280 by 768. Each test builds its controls below one canvas; their
 * listeners write to the heard list, which shows what was told, in which order and how often.
 * Values set from code are tried as well, since they must not be told twice, or at all when set
 * silently. After each test the host's log must hold no errors.
 */
using static Engine.Building;

namespace Engine.Tests;

public sealed class ControlTests : IDisposable
{
    /// <summary>
    /// Must stay above root: initialisers run in the order of the text, and the host has to be open
    /// before the canvas is made.
    /// </summary>
    readonly Host host = SampleScreen.Open(1280, 768);
    readonly SceneObject root = new SceneObject("CanvasScreen").Add<Canvas>().Object;
    readonly List<string> heard = [];

    /// <summary>
    /// Runs after each test, so an error that was only logged makes the test fail, too.
    /// </summary>
    public void Dispose()
    {
        Assert.Equal("", string.Join("\n", host.Log.Errors));
        host.Dispose();
    }

    /// <summary>
    /// Builds a field of 300 by 50 with hint and label, placed y units above the middle, and notes
    /// its changes and ended edits under the given name. A limit of 0 sets none. The frame at the
    /// end lays it out, so it can be clicked at once.
    /// </summary>
    InputField Field(string name, float y = 0, InputContent content = InputContent.Text, int limit = 0)
    {
        var label = new Text { FontSize = 24, Align = TextAlign.Left | TextAlign.Middle };
        var hint = new Text { Value = "Hint", FontSize = 24 };
        var field = new InputField
        {
            Label = label,
            Placeholder = hint,
            Content = content,
            CharacterLimit = limit,
        };
        field.Changed += text => heard.Add($"{name}: {text}");
        field.EditEnded += text => heard.Add($"{name} ended: {text}");
        root.Add(
            Rect(name, 300, 50, new Shape(), field)
                .At(0, y)
                .Add(Filling("Area").Fill(10, 4, 10, 4).Add(Filling("Hint", hint), Filling("Label", label)))
        );
        host.Frame();
        return field;
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("typo", false)]
    public void EscapeTakesBackWhatWasWrittenOrElseGoesOnToTheMenu(string written, bool goesOn)
    {
        var field = Field("name");
        host.Hand.Click(field);
        host.Hand.Type(written);
        // Only the key's way down is sent, so that IsHeld can tell below whether the field kept
        // Escape for itself or passed it on.
        host.Receive(new WindowEvent.KeyDown(Key.Escape));
        host.Frame();
        // The text is empty in both cases. After "typo" Escape is used up by taking the text back;
        // with nothing written it stays held for others to see.
        Assert.Equal(("", false, goesOn), (field.Text, host.Keyboard.IsTyping, host.Keyboard.IsHeld(Key.Escape)));
    }

    [Fact]
    public void LettersOfAllLanguagesAreTyped()
    {
        var field = Field("name");
        host.Hand.Type("lost, as nobody has the keyboard");
        host.Hand.Click(field);
        Assert.True(host.Keyboard.IsTyping);
        host.Hand.Type("Žluťoučký Ελληνικά Кирилица e\u0301👩‍🌾");
        Assert.Equal("Žluťoučký Ελληνικά Кирилица é👩‍🌾", field.Text);
        Assert.False(field.Placeholder!.Object.Active);
        // Each press takes what a reader sees as one letter: first the whole emoji, which is made
        // of several joined characters, then the letter with its accent.
        host.Hand.Press(Key.Backspace);
        host.Hand.Press(Key.Backspace);
        Assert.Equal("Žluťoučký Ελληνικά Кирилица ", field.Text);
        // Marks the last word with the space behind it, which the typed letters then replace.
        host.Hand.Press(Key.Left, Key.LeftShift, Key.LeftControl);
        host.Hand.Type("ok");
        Assert.Equal("Žluťoučký Ελληνικά ok", field.Text);
        host.Hand.Press(Key.Z, Key.LeftControl, Key.RightAlt); // Writes a letter on Polish keyboards.
        Assert.Equal("Žluťoučký Ελληνικά ok", field.Text);
        // One step takes back both typed letters and the replacing of the word.
        host.Hand.Press(Key.Z, Key.LeftControl);
        Assert.Equal("Žluťoučký Ελληνικά Кирилица ", field.Text);
    }

    [Fact]
    public void AWordIsSeenWhileAnInputMethodComposesIt()
    {
        var field = Field("name");
        host.Hand.Click(field);
        host.Hand.Type("Obst");
        // Puts the caret before the t, so the composed word shows up inside the text and not at
        // its end.
        host.Hand.Press(Key.Left);
        Compose("に");
        Compose("にほん");
        // The unfinished word is only in the label; the text of the field doesn't have it yet.
        Assert.Equal(("Obst", "Obsにほんt"), (field.Text, field.Label!.Plain));
        // These choose among the method's words.
        foreach (var key in new[] { Key.Return, Key.Escape, Key.Backspace, Key.Tab })
            host.Hand.Press(key);
        Assert.Equal((true, "Obst"), (host.Keyboard.IsTyping, field.Text));
        // An empty word ends the composing, and the finished one then comes as typed text.
        Compose("");
        host.Hand.Type("日本");
        Assert.Equal(("Obs日本t", "Obs日本t"), (field.Text, field.Label!.Plain));
        Compose("に");
        host.Receive(new WindowEvent.FocusChanged(false));
        // Losing the focus dropped the unfinished word, so this key works on the field again and
        // takes the last finished letter.
        host.Hand.Press(Key.Backspace);
        Assert.Equal("Obs日t", field.Text);
        host.Hand.Type("本");
        // Whoever goes on without finishing it keeps what is seen.
        Compose("いち");
        host.Hand.Click(new Vector2(5, 5));
        Assert.Equal((false, "Obs日本いちt"), (host.Keyboard.IsTyping, field.Text));
        host.Hand.Click(field);
        host.Hand.Press(Key.Return);
        Assert.False(host.Keyboard.IsTyping);

        void Compose(string word)
        {
            host.Receive(new WindowEvent.TextComposed(word));
            host.Frame();
        }
    }

    [Fact]
    public void ASuggestionIsReplacedAtOnceAndMendedAfterASecondPress()
    {
        var field = Field("name");
        field.Suggest("Sunny Corner");
        host.Hand.Click(field);
        // The first click marks the whole suggestion, so typing replaces it.
        Assert.Equal("Sunny Corner", field.Selection);
        host.Hand.Type("Pear Tree");
        // Without the pause the next click would count as the second of a double click, which
        // marks a word.
        host.Hand.Wait(1);
        host.Hand.Click(field);
        // What the player wrote is not marked by a click, unlike a suggestion.
        Assert.Equal(("Pear Tree", ""), (field.Text, field.Selection));

        field.Suggest("Sunny Corner");
        host.Hand.Wait(1);
        host.Hand.Click(field);
        host.Hand.Wait(1);
        // The second press takes the mark away, so the suggestion can be added to.
        host.Hand.Click(field);
        host.Hand.Press(Key.End);
        host.Hand.Type("!");
        Assert.Equal("Sunny Corner!", field.Text);
    }

    [Fact]
    public void MarkedTextIsCopiedCutAndReplaced()
    {
        var field = Field("name");
        field.Text = "Apfel Birne";
        host.Hand.Click(field);
        host.Hand.Click(host.Hand.Position);
        host.Hand.Press(Key.Home);
        host.Hand.Press(Key.Right, Key.LeftShift);
        host.Hand.Press(Key.X, Key.LeftControl);
        Assert.Equal(("A", "pfel Birne"), (host.Clipboard.Text, field.Text));
        host.Hand.Press(Key.End);
        host.Clipboard.Text = "!\n?";
        host.Hand.Press(Key.V, Key.LeftControl);
        // The line break becomes a space, as the field has a single line.
        Assert.Equal("pfel Birne! ?", field.Text);

        // The mouse marks along the line, a double click a word.
        var label = field.Label!;
        // The place of the caret before a letter, moved one unit right so that it falls on that
        // letter and not on the border.
        Vector2 Before(int letter) => host.Canvases.ToPixel(label.Object, label.CaretAt(letter).Center + new Vector2(1, 0));
        host.Hand.Wait(1);
        host.Hand.Drag(Before(0), Before(4));
        Assert.Equal("pfel", field.Selection);
        host.Hand.Wait(1);
        host.Hand.Click(Before(7));
        host.Hand.Click(Before(7));
        // Letter 7 is the r, inside the word; the exclamation mark behind it isn't marked.
        Assert.Equal("Birne", field.Selection);
    }

    [Fact]
    public void AmountsTakeOnlyDigitsUpToTheirLimit()
    {
        var field = Field("amount", content: InputContent.Integer, limit: 6);
        host.Hand.Click(field);
        host.Hand.Type("1a2.3 4567890");
        // The letter, the point and the space are left out and don't count towards the limit; of
        // the ten digits the first six stay.
        Assert.Equal("123456", field.Text);
    }

    [Fact]
    public void AFieldEndsItsEditingBeforeTheButtonClicks()
    {
        var field = Field("amount");
        // Added after the listener in Field, so "ended: 7" is noted before this one changes the
        // text.
        field.EditEnded += _ => field.Text = "99";
        var button = new Button();
        button.Clicked += () => heard.Add("click with " + field.Text);
        root.Add(Rect("Ok", 100, 50, new Shape(), button).At(0, -100));
        host.Hand.Click(field);
        host.Hand.Type("7");
        host.Hand.Click("Ok");
        // The button's listener already reads 99: the click on it ends the editing first, and only
        // then is the button told.
        Assert.Equal(["amount: 7", "amount ended: 7", "amount: 99", "click with 99"], heard);

        heard.Clear();
        field.Activate();
        host.Hand.Press(Key.Return);
        field.Text = "99";
        field.SetSilently("1");
        // The edit ends with 99 and its listener sets 99 again, which is no change. The silent 1
        // isn't told either.
        Assert.Equal(["amount ended: 99"], heard);
    }

    [Fact]
    public void TabGoesRoundTheFieldsThatCanBeReached()
    {
        var fields = new[] { Field("a", 200), Field("b", 100), Field("c"), Field("d", -100) };
        // Tab has to pass over this one.
        fields[1].Interactable = false;
        root.Add(Rect("Dialog", 400, 60, new Shape()).At(0, -100)); // Covers d.
        var order = "";
        for (int i = 0; i < 3; i++)
        {
            host.Hand.Press(Key.Tab);
            order += host.Pointer.Selected!.Name;
        }
        host.Hand.Press(Key.Tab, Key.LeftShift);
        // Three presses go a, c and round to a again; with shift the way leads back to c.
        Assert.Equal("acac", order + host.Pointer.Selected!.Name);
    }

    [Fact]
    public void KeysReachAndPressButtonsThatTakeThem()
    {
        foreach (var (i, name) in new[] { "no", "yes" }.Index())
        {
            var button = new Button { TakesTab = true };
            button.Clicked += () => heard.Add(name);
            root.Add(Rect(name, 100, 50, new Shape(), button).At(i * 120, 0));
        }
        // Tab reaches "no", then "yes", which Space presses. The next Tab goes round to "no",
        // which Return presses.
        foreach (var key in new[] { Key.Tab, Key.Tab, Key.Space, Key.Tab, Key.Return })
            host.Hand.Press(key);
        Assert.Equal(["yes", "no"], heard);
    }

    [Fact]
    public void AGroupKeepsOneToggleOn()
    {
        var group = root.Add<ToggleGroup>();
        var toggles = new List<Toggle>();
        for (int i = 0; i < 3; i++)
        {
            // A copy for each round, as the listener would otherwise see the final value of i.
            int index = i;
            // The first is switched on before anybody listens, so that isn't noted.
            var toggle = new Toggle { Group = group, IsOn = i == 0 };
            toggle.Changed += on => heard.Add($"{index} {on}");
            toggles.Add(toggle);
            root.Add(Rect("tab " + i, 100, 50, new Shape(), toggle).At(i * 120, 0));
        }
        host.Hand.Click("tab 1");
        host.Hand.Click("tab 1"); // The one that is on stays on.
        // The toggle that goes off tells of it before the one that comes on.
        Assert.Equal(["0 False", "1 True"], heard);
        heard.Clear();
        toggles[2].IsOn = true;
        toggles[2].IsOn = true;
        toggles[0].SetSilently(true);
        Assert.Equal(["1 False", "2 True"], heard);
        // Setting it silently told nobody, yet the group knows the new choice.
        Assert.Equal(toggles[0], group.Chosen);
    }

    [Fact]
    public void ASliderFollowsTheHandAndTellsOnlyOfChanges()
    {
        var handle = Rect("Handle", 20, 40, new Shape());
        var slider = new Slider { Max = 10, WholeNumbers = true };
        // A listener that sets the value again must not go round in circles.
        slider.Changed += v => slider.Value = v;
        slider.Changed += v => heard.Add(v.ToString());
        root.Add(Rect("Slider", 200, 40, new Shape(), slider).Add(handle));
        slider.Handle = handle.Rect;
        host.Hand.Drag(handle, new Vector2(100, 0), 0.5);
        // Half of the 200 units is 5 of 10. Each whole value is told once, though the drag passes
        // many places in between.
        Assert.Equal(["1", "2", "3", "4", "5"], heard);
        // The handle is placed by its anchor, here 5 / 10 of the way.
        Assert.Equal(0.5f, handle.Rect!.AnchorMin.X);
        slider.Value = 5;
        slider.SetSilently(7);
        Assert.Equal(5, heard.Count);
        // Two units from the left end, which is 0.1 of 10 and rounds to 0.
        host.Hand.Click(host.Canvases.ToPixel(slider.Object, new(-98, 0)));
        Assert.Equal(0, slider.Value);
    }

    [Fact]
    public void ADropDownOpensOverEverythingAndCloses()
    {
        var caption = new Text { FontSize = 20 };
        // Starts without a size: the column and the fitter make it as high as its rows, and it
        // hangs below the 40 units of the drop-down.
        var list = Rect("List", 0, 0, new Shape(), new Column { Stretch = true }, new SizeFitter { Height = true }).Top(0, down: 40);
        var drop = new Dropdown { Caption = caption, List = list };
        drop.Row = static () => Rect("Row", 0, 40, new Shape()).Add(Filling("Label", new Text()));
        drop.Changed += v => heard.Add(v.ToString());
        // Close to the lower edge: three rows of 40 below it would reach past the end of the
        // screen.
        root.Add(Rect("Drop", 200, 40, new Shape(), drop).At(0, -300).Add(Filling("Caption", caption), list));
        // Added later and so above the drop-down, where the list has to cover it to be clicked.
        root.Add(Rect("Neighbour", 400, 300, new Shape()).At(0, -100));
        drop.SetOptions([new("Anna"), new("Bert"), new("Carla")]);
        // The first option is shown at once, without counting as a change.
        Assert.Equal("Anna", caption.Value);

        host.Hand.Click(drop);
        Assert.InRange(list.Rect!.World.Y, 0, 768 - list.Rect.World.Height);
        host.Hand.Click("Carla");
        Assert.Equal((2, "Carla", false, false), (drop.Value, caption.Value, drop.IsOpen, list.Active));
        host.Hand.Click(drop);
        // Opened a second time, the list has three living rows, not those of the first time as
        // well.
        Assert.Equal(3, list.Children.Count(c => !c.IsDestroyed));
        host.Hand.Click(new Vector2(10, 10));
        Assert.False(drop.IsOpen);
        host.Hand.Click(drop);
        host.Receive(new WindowEvent.KeyDown(Key.Escape));
        host.Frame();
        Assert.Equal((false, false), (drop.IsOpen, host.Keyboard.IsHeld(Key.Escape))); // Nothing else shall close with it.
        Assert.Equal(["2"], heard);
        // The list was made with a width of 0 and has taken that of the drop-down.
        Assert.Equal(200, list.Rect.Width);
    }
}
