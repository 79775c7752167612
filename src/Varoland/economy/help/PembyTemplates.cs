using SkiaSharp;
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The mascot speaks.</summary>
static class PembyTemplates
{
    const float Width = 640;
    const float Aside = 213;

    public static SceneObject Pemby(float height, string state = Varoland.Pemby.STATE_WELCOME)
    {
        var pemby = new Pemby { IsPointerTarget = false };
        var built = Rect("Pemby", height * 0.8f, height, pemby);
        pemby.SetState(state);
        return built;
    }

    [Template("Prefabs/UI/UIDialogPemby")]
    static SceneObject Message()
    {
        Text title = Label("", 30, Color.White, "Black"),
            message = Label("", 20, Ink, "Bold"),
            answer = Label("", 26, Color.White, "Black");
        (title.Outline, title.OutlineColor, answer.Outline, answer.OutlineColor) = (0.08f, Deep(Teal, 0.6f), 0.08f, Deep(Green, 0.55f));
        message.AutoSize = false;
        var cards = Rect("items", 0, 0, new Row { Spacing = 10, Align = TextAlign.Center | TextAlign.Middle }).Top(125, 0, 31);
        for (int i = 0; i < 3; i++)
            cards.Add(Customers());
        var panel = Panel(
            "Panel",
            Width,
            UIDialogPemby.HEIGHT,
            Teal,
            50,
            Pemby(284).Pin(0, 0, 0, 0),
            Filling("Said")
                .Fill(Aside, 14, 21, 90)
                .Add(
                    Rect("Message", 0, 0, message).Top(114),
                    Rect("New", 0, 0)
                        .Top(164, 0, 117)
                        .Add(Rect("Heading", 0, 0, Words("dialog_market_upgrade_new", 18, InkSoft)).Top(26), cards)
                ),
            Pressable("YesButton", 284, 63, Green, Filling("Face").Add(Filling("Label", answer).Fill(14, 3, 14, 7)))
                .With(new MainButton())
                .Pin(0.5f, 0, Aside / 2, 17)
        );
        panel.Add(Rect("Title", 0, 0, title).Top(44, 21, 10));
        return Dialog(new UIDialogPemby(), panel);
    }

    static SceneObject Customers() =>
        Rect("Group", 122, 122, new LayoutElement { Width = 122, Height = 122 }, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("male", null, 68).At(24, 14),
                Icon("female", null, 68).At(-24, 11.5f),
                Rect("name", 114, 31, Label("", 15, Ink)).Pin(0.5f, 0, 0, 7)
            );

    const float HelpWidth = 398;
    static readonly Color Bubble = Color.Parse("FFFDF8");
    static readonly Color BubbleEdge = Color.Parse("7ED3CF");

    [Template("Prefabs/UI/UIDialogHelp")]
    static SceneObject Help()
    {
        var lines = Filling("Lines");
        for (int i = 0; i < 4; i++)
        {
            var text = Words("", 19, Ink, "Bold");
            (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Middle);
            lines.Add(Rect("Line", 0, 0).Top(0).Add(Icon("Picture", null, 44).Pin(0, 0.5f), Filling("Text", text)));
        }
        var style = new ShapeStyle
        {
            Radius = 24,
            Fill = Bubble,
            Border = 3.5f,
            BorderColor = BubbleEdge,
            Shadow = new(Ink.WithAlpha(0.4f), 10, 13),
        };
        var panel = Rect("Panel", HelpWidth, 142, new Shape { Style = style }, new Button())
            .Add(
                Rect("Pointer", 31, 28, new BubbleTip()),
                lines,
                SignButton("Close", "check", 54, Green).With(new MainButton()).Pin(1, 0, 10, -15.5f)
            );
        panel.Find("Pointer")!.Rect!.Pivot = new(0, 0.5f);
        return Filling(nameof(UIDialogHelp), new UIDialogHelp())
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp())
                    .Add(Rect("Avatar", 0, 0).Pin(0.5f, 0).Add(Pemby(270, Varoland.Pemby.STATE_HINT).Pin(0.5f, 0)), panel)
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
                3.5f,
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
