using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Dialogs: a tap beside them, a panel that pops up, a title, what they say, and one or two answers.</summary>
static class DialogTemplates
{
    const float Width = 760;
    public const float PopSeconds = 0.26f;

    /// <summary>The second child of every dialog's content is its panel.</summary>
    public static SceneObject Dialog(UIDialog dialog, SceneObject panel) =>
        Filling(dialog.GetType().Name, dialog).Add(Filling("Content", new CanvasGroup(), PopsUp()).Add(Dusk(), panel));

    /// <summary>For a content with a "Panel".</summary>
    public static Animator PopsUp() => new() { Clips = [new(UIDialog.TRIGGER_POP_UP, PopSeconds, PopUp)] };

    public static void PopUp(Posing parts, float time)
    {
        float size = Art.Motion.Pop(Math.Min(1, time / PopSeconds));
        parts["Panel"].Scale = new(size, size);
    }

    [Template("Prefabs/UI/UIDialogDual")]
    static SceneObject Dual() => Dialog(new UIDialogDual(), Question());

    [Template("Prefabs/UI/UIDialogEditText")]
    static SceneObject EditText() => Dialog(new UIDialogEditText(), Question());

    [Template("Prefabs/UI/UIDialogMultiChoice")]
    static SceneObject MultiChoice() => Dialog(new UIDialogMultiChoice(), Question());

    static SceneObject Question()
    {
        var title = Words("", 42, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Teal, 0.6f));
        var message = Words("", 27, Ink);
        message.AutoSize = false;
        var texts = Rect(
                "Texts",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 18 * Px,
                    Padding = new(30 * Px),
                    Align = TextAlign.Center | TextAlign.Top,
                },
                new SizeFitter { Height = true }
            )
            .Top(0)
            .Add(
                Icon("icon", Host.Current.Pictures?.Find("Textures/UI/ui_icon_dialog_question"), 130)
                    .With(new LayoutElement { Height = 130 * Px }),
                Rect("Message", 0, 0, message, new SizeFitter { Height = true }),
                Rect("custom", 0, 0, new LayoutElement()),
                Rect(
                        "Answers",
                        0,
                        0,
                        new Row { Spacing = 24 * Px, Align = TextAlign.Center | TextAlign.Middle },
                        new LayoutElement { Height = 92 * Px }
                    )
                    .Add(Answer("Yes", "check", Green, new MainButton()), Answer("No", "close", Coral))
            );
        var panel = Panel("Panel", Width, 560, Teal, 70, texts).With(new FitsSheet());
        // Its texts are counted from the title on.
        var head = Rect("Title", 0, 0, title).Top(62 * Px, 30 * Px, 14 * Px);
        panel.Add(head);
        head.MoveToBack();
        return panel;
    }

    static SceneObject Answer(string name, string sign, Color color, params Component[] more) =>
        Rect(name, 250 * Px, 88 * Px, new LayoutElement { Width = 250 * Px, Height = 88 * Px }).Add(Wide(name, sign, color).With(more));

    /// <summary>An answer that is a sign, which needs no language.</summary>
    public static SceneObject Wide(string name, string sign, Color color) =>
        Pressable(name + "Button", 250, 88, color, Filling("Face").Add(Icon("Sign", Sign(sign), 60).At(0, 3 * Px)));

    [Template("Prefabs/UI/UIDialogScrollText")]
    static SceneObject ScrollText()
    {
        var text = Words("", 24, Ink, "Bold");
        (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
        var panel = Panel(
            "Panel",
            1100,
            860,
            Teal,
            30,
            List("Page", 0, Rect("Text", 0, 0, text, new SizeFitter { Height = true })).Fill(40 * Px, 30 * Px, 22 * Px, 130 * Px),
            Wide("Accept", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 22 * Px)
        );
        // Its only button is the answer: it must be read.
        return Filling(nameof(UIDialogScrollText), new UIDialogScrollText())
            .Add(
                Filling("Content", new CanvasGroup(), new Shape { Style = new() { Fill = Color.Parse("3A2352").WithAlpha(0.62f) } })
                    .Add(panel)
            );
    }

    [Template("Prefabs/UI/UIDialogComponentEditText")]
    static SceneObject TextField() => Rect("EditText", 0, 0).Top(74 * Px).Add(Field("Field", "", 620, limit: 24));

    [Template("Prefabs/UI/UIDialogComponentMultiChoice")]
    static SceneObject Choices() =>
        Rect("MultiChoice", 0, 0)
            .Top(190 * Px)
            .Add(
                Rect("Choices", 560 * Px, 190 * Px, new Row { Spacing = 40 * Px, Align = TextAlign.Center | TextAlign.Middle })
                    .Add(Choice("First"), Choice("Second"))
            );

    static SceneObject Choice(string name)
    {
        var worth = Label("", 26, Ink);
        var tag = Pill(
                "Tag",
                150,
                48,
                Filling("Worth", worth).Fill(46 * Px, 0, 12 * Px, 4 * Px),
                Icon("image", null, 42).Pin(0, 0.5f, 6 * Px, 2 * Px)
            )
            .Pin(0.5f, 0, 0, -28 * Px);
        var style = ButtonStyle(Color.Parse("FFF3DE"), 34 * Px);
        var picture = new Image { Style = style, KeepAspect = true };
        return Rect(name, 190 * Px, 190 * Px, new LayoutElement { Width = 190 * Px, Height = 190 * Px })
            .Add(Rect(name + "Button", 140 * Px, 140 * Px, picture, new Button()).At(0, 14 * Px).Add(tag));
    }

    /// <summary>A panel as high as what lies on its sheet.</summary>
    sealed class FitsSheet : Component
    {
        protected override void EachFrame()
        {
            var sheet = Object.Find("Sheet")!.Rect!;
            float height = sheet.Object.Children[0].Rect!.Height - sheet.SizeDelta.Y;
            if (MathF.Abs(Object.Rect!.Height - height) > 0.5f)
                Object.Rect.Height = height;
        }
    }
}
