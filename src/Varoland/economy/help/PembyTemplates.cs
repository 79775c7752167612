using SkiaSharp;
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The mascot speaks.</summary>
static class PembyTemplates
{
    const float Width = 900;
    const float Aside = 300;

    public static SceneObject Pemby(float height, string state = Varoland.Pemby.STATE_WELCOME)
    {
        var pemby = new Pemby { IsPointerTarget = false };
        var built = Rect("Pemby", height * 0.8f * Px, height * Px, pemby);
        pemby.SetState(state);
        return built;
    }

    [Template("Prefabs/UI/UIDialogPemby")]
    static SceneObject Message()
    {
        Text title = Label("", 42, Color.White, "Black"),
            message = Label("", 28, Ink, "Bold"),
            answer = Label("", 36, Color.White, "Black");
        (title.Outline, title.OutlineColor, answer.Outline, answer.OutlineColor) = (0.08f, Deep(Teal, 0.6f), 0.08f, Deep(Green, 0.55f));
        message.AutoSize = false;
        var cards = Rect("items", 0, 0, new Row { Spacing = 14 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Top(176 * Px, 0, 44 * Px);
        for (int i = 0; i < 3; i++)
            cards.Add(Customers());
        var panel = Panel(
            "Panel",
            Width,
            UIDialogPemby.HEIGHT,
            Teal,
            70,
            Pemby(400).Pin(0, 0, 0, 0),
            Filling("Said")
                .Fill(Aside * Px, 20 * Px, 30 * Px, 126 * Px)
                .Add(
                    Rect("Message", 0, 0, message).Top(160 * Px),
                    Rect("New", 0, 0)
                        .Top(230 * Px, 0, 164 * Px)
                        .Add(Rect("Heading", 0, 0, Words("dialog_market_upgrade_new", 25, InkSoft)).Top(36 * Px), cards)
                ),
            Pressable("YesButton", 400, 88, Green, Filling("Face").Add(Filling("Label", answer).Fill(20 * Px, 4 * Px, 20 * Px, 10 * Px)))
                .With(new MainButton())
                .Pin(0.5f, 0, Aside / 2 * Px, 24 * Px)
        );
        panel.Add(Rect("Title", 0, 0, title).Top(62 * Px, 30 * Px, 14 * Px));
        return DialogTemplates.Dialog(new UIDialogPemby(), panel);
    }

    static SceneObject Customers() =>
        Rect(
                "Group",
                172 * Px,
                172 * Px,
                new LayoutElement { Width = 172 * Px, Height = 172 * Px },
                new Shape { Style = CardStyle, IsPointerTarget = false }
            )
            .Add(
                Icon("male", null, 96).At(34 * Px, 20 * Px),
                Icon("female", null, 96).At(-34 * Px, 16 * Px),
                Rect("name", 160 * Px, 44 * Px, Label("", 21, Ink)).Pin(0.5f, 0, 0, 10 * Px)
            );

    const float HelpWidth = 560;
    static readonly Color Bubble = Color.Parse("FFFDF8");
    static readonly Color BubbleEdge = Color.Parse("7ED3CF");

    [Template("Prefabs/UI/UIDialogHelp")]
    static SceneObject Help()
    {
        var lines = Filling("Lines");
        for (int i = 0; i < 4; i++)
        {
            var text = Words("", 27, Ink, "Bold");
            (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Middle);
            lines.Add(Rect("Line", 0, 0).Top(0).Add(Icon("Picture", null, 62).Pin(0, 0.5f), Filling("Text", text)));
        }
        var style = new ShapeStyle
        {
            Radius = 34 * Px,
            Fill = Bubble,
            Border = 5 * Px,
            BorderColor = BubbleEdge,
            Shadow = new(Ink.WithAlpha(0.4f), 14 * Px, 18 * Px),
        };
        var panel = Rect("Panel", HelpWidth * Px, 200 * Px, new Shape { Style = style }, new Button())
            .Add(
                Rect("Pointer", 44 * Px, 40 * Px, new BubbleTip()),
                lines,
                SignButton("Close", "check", 76, Green).With(new MainButton()).Pin(1, 0, 14 * Px, -22 * Px)
            );
        panel.Find("Pointer")!.Rect!.Pivot = new(0, 0.5f);
        return Filling(nameof(UIDialogHelp), new UIDialogHelp())
            .Add(
                Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp())
                    .Add(Rect("Avatar", 0, 0).Pin(0.5f, 0).Add(Pemby(380, Varoland.Pemby.STATE_HINT).Pin(0.5f, 0)), panel)
            );
    }

    /// <summary>The curved tip of a bubble, to the right.</summary>
    sealed class BubbleTip : Graphic
    {
        public BubbleTip() => IsPointerTarget = false;

        protected override void Paint(SKCanvas canvas, Vector2 size)
        {
            using var tip = new SKPathBuilder();
            tip.MoveTo(0, 0);
            tip.QuadTo(size.X * 0.45f, size.Y * 0.1f, size.X - 3, size.Y * 0.1f);
            tip.QuadTo(size.X * 0.6f, size.Y * 0.45f, 0, size.Y);
            using var path = tip.Detach();
            using var paint = new SKPaint { Color = Skia(Bubble), IsAntialias = true };
            canvas.DrawPath(path, paint);
            (paint.Style, paint.Color, paint.StrokeWidth, paint.StrokeJoin) = (
                SKPaintStyle.Stroke,
                Skia(BubbleEdge),
                5 * Px,
                SKStrokeJoin.Round
            );
            // Its edge goes on from the bubble's, whose own it covers at the root.
            canvas.Save();
            canvas.ClipRect(new(UIDialogHelp.POINTER_OFFSET - 1, -3, size.X + 3, size.Y + 3));
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }

        static SKColor Skia(Color color) => SKColor.Parse(color.ToHex());
    }
}
