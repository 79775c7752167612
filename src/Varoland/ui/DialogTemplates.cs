/*
 * Builds the object trees of dialogs and of the pieces put inside them, one method for each prefab
 * path named in a Template attribute. The three question dialogs share the panel from Question and
 * differ only in the view component that Dialog wraps around it, while the scrolling text builds
 * its own frame. Titles, messages and choices start empty and show nothing until they are filled
 * after building.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Dialogs: a tap beside them, a panel that pops up, a title, what they say, and one or two answers.</summary>
static class DialogTemplates
{
    /// <summary>
    /// The answers need 178 + 17 + 178 = 373 of this width, so a wider answer or gap has to be
    /// checked against it.
    /// </summary>
    const float Width = 540;

    [Template("Prefabs/UI/UIDialogDual")]
    static SceneObject Dual() => Dialog(new UIDialogDual(), Question());

    [Template("Prefabs/UI/UIDialogEditText")]
    static SceneObject EditText() => Dialog(new UIDialogEditText(), Question());

    [Template("Prefabs/UI/UIDialogMultiChoice")]
    static SceneObject MultiChoice() => Dialog(new UIDialogMultiChoice(), Question());

    /// <summary>
    /// Builds a fresh tree on each call, since every dialog needs components of its own.
    /// </summary>
    static SceneObject Question()
    {
        var title = Words("", 30, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Teal, 0.6f));
        var message = Words("", 19, Ink);
        message.AutoSize = false;
        // Heights pass upwards from here: the message's fitter sizes its text, the column stacks
        // the parts, this fitter takes their sum, and FitsSheet carries that over to the panel.
        var texts = Rect(
                "Texts",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 13,
                    Padding = new(21),
                    Align = TextAlign.Center | TextAlign.Top,
                },
                new SizeFitter { Height = true }
            )
            .Top(0)
            .Add(
                Icon("icon", Host.Current.Pictures?.Find("Textures/UI/ui_icon_dialog_question"), 92)
                    .With(new LayoutElement { Height = 92 }),
                Rect("Message", 0, 0, message, new SizeFitter { Height = true }),
                Rect("custom", 0, 0, new LayoutElement()),
                Rect(
                        "Answers",
                        0,
                        0,
                        new Row { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle },
                        new LayoutElement { Height = 65 }
                    )
                    .Add(Answer("Yes", "check", Green, new MainButton()), Answer("No", "close", Coral))
            );
        // The 398 is only a starting height, which FitsSheet replaces once the texts have been
        // laid out.
        var panel = Panel("Panel", Width, 398, Teal, 50, texts).With(new FitsSheet());
        // Its texts are counted from the title on.
        var head = Rect("Title", 0, 0, title).Top(44, 21, 10);
        panel.Add(head);
        // Add puts the title after the sheet; this moves it before, so a walk through the children
        // in order meets the title first, then message and answers.
        head.MoveToBack();
        return panel;
    }

    /// <summary>
    /// The outer object is a slot of fixed size for the row to place. The extra components go on
    /// the button inside it, because MainButton looks for a Button on its own object.
    /// </summary>
    static SceneObject Answer(string name, string sign, Color color, params Component[] more) =>
        Rect(name, 178, 63, new LayoutElement { Width = 178, Height = 63 }).Add(Wide(name, sign, color).With(more));

    /// <summary>
    /// The view finds its content by the first CanvasGroup below it, so the group on Content
    /// decides what is switched on and off, dark backdrop included.
    /// </summary>
    [Template("Prefabs/UI/UIDialogScrollText")]
    static SceneObject ScrollText()
    {
        var text = Words("", 17, Ink, "Bold");
        (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
        // This panel keeps its size and has no FitsSheet: a long text grows inside the list and is
        // scrolled.
        var panel = Panel(
            "Panel",
            782,
            612,
            Teal,
            21,
            List("Page", 0, Rect("Text", 0, 0, text, new SizeFitter { Height = true })).Fill(28, 21, 15.5f, 92),
            Wide("Accept", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 15.5f)
        );
        // Its only button is the answer: it must be read.
        return Filling(nameof(UIDialogScrollText), new UIDialogScrollText())
            .Add(
                Filling("Content", new CanvasGroup(), new Shape { Style = new() { Fill = Color.Parse("3A2352").WithAlpha(0.62f) } })
                    .Add(panel)
            );
    }

    [Template("Prefabs/UI/UIDialogComponentEditText")]
    static SceneObject TextField() => Rect("EditText", 0, 0).Top(53).Add(Field("Field", "", 441, limit: 24));

    /// <summary>
    /// Two choices and their gap take 135 + 28 + 135 = 298 of the row's 398.
    /// </summary>
    [Template("Prefabs/UI/UIDialogComponentMultiChoice")]
    static SceneObject Choices() =>
        Rect("MultiChoice", 0, 0)
            .Top(135)
            .Add(
                Rect("Choices", 398, 135, new Row { Spacing = 28, Align = TextAlign.Center | TextAlign.Middle })
                    .Add(Choice("First"), Choice("Second"))
            );

    static SceneObject Choice(string name)
    {
        var worth = Label("", 18.5f, Ink);
        var tag = Pill("Tag", 107, 34, Filling("Worth", worth).Fill(33, 0, 8.5f, 3), Icon("image", null, 30).Pin(0, 0.5f, 4.5f, 1.5f))
            .Pin(0.5f, 0, 0, -20);
        var style = ButtonStyle(Color.Parse("FFF3DE"), 24);
        var picture = new Image { Style = style, KeepAspect = true };
        // The button's name is made from the slot's, as in First and FirstButton, so the two can
        // be found apart. The tag is a child of the button and moves with it.
        return Rect(name, 135, 135, new LayoutElement { Width = 135, Height = 135 })
            .Add(Rect(name + "Button", 100, 100, picture, new Button()).At(0, 10).Add(tag));
    }

    /// <summary>A panel as high as what lies on its sheet.</summary>
    sealed class FitsSheet : Component
    {
        protected override void EachFrame()
        {
            // Needs a Sheet below the panel whose first child is the column of texts; without
            // either this throws.
            var sheet = Object.Find("Sheet")!.Rect!;
            // SizeDelta.Y is how much the sheet's height differs from its anchors' span. With
            // texts 300 high and a SizeDelta.Y of -60, the panel becomes 360.
            float height = sheet.Object.Children[0].Rect!.Height - sheet.SizeDelta.Y;
            if (MathF.Abs(Object.Rect!.Height - height) > 0.5f)
                Object.Rect.Height = height;
        }
    }
}
