using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>Signs that only one or two places of the interface show.</summary>
public static partial class Gallery
{
    static void HangSketches()
    {
        Sketch(ICON + "present_1", g => Parcel(g, 0, 38, 52, 40, Sky, Rose));
        Sketch(ICON + "present_2", g => Parcel(g, 0, 43, 74, 56, Grape, Sun));
        Sketch(ICON + "present_3", g =>
        {
            Parcel(g, 0, 46, 84, 42, Rose, Sun);
            Parcel(g, 3, -5, 52, 26, Mint, White);
        });
        Sketch(ICON + "male", g =>
        {
            g.Ball(0, 0, 44, Blue);
            g.Stroke("M3 -5 L22 -24 M8 -25 L23 -25 L23 -10", White, 9);
            Ring(g, -8, 9, 16);
        });
        Sketch(ICON + "female", g =>
        {
            g.Ball(0, 0, 44, Rose);
            g.Stroke("M0 4 L0 32 M-12 20 L12 20", White, 9);
            Ring(g, 0, -13, 16);
        });
        Sketch(ICON + "tobola_tickets", Tickets);
        Sketch(ICON + "dialog_tobola_tickets", Tickets);
        Sketch(ICON + "header_wastepress", Press);
        Sketch(TASK + "wastepress", Press);
        Sketch("Textures/UI/ui_btn_cloud_save_download", g => Cloud(g, "M0 -8 L0 26 M-14 14 L0 28 L14 14", Moss));
        Sketch("Textures/UI/ui_btn_cloud_save_upload", g => Cloud(g, "M0 28 L0 -6 M-14 6 L0 -8 L14 6", Blue));
        Sketch("Textures/UI/ui_social_btn_popup_header_homestore", HomeStore);
        // Nobody yet.
        Sketch("Textures/UI/ui_avatar_0", g =>
        {
            g.Ball(0, 0, 46, Stone);
            g.Body("M-30 36 C-30 14 -16 8 0 8 C16 8 30 14 30 36 C16 46 -16 46 -30 36Z", Steel);
            g.Ball(0, -11, 20, Steel);
        });
        Sketch(ICON + "keys", g =>
        {
            g.At(-10, 2, () => Key(g), 0.86f, turn: 22);
            g.At(12, 2, () => Key(g), 0.86f, turn: -30);
        });
        Sketch(ICON + "cardbox", g =>
        {
            g.Block(-42, -24, 84, 66, 7, Wood.Mix(WoodLight, 0.5f));
            g.Block(-46, -34, 92, 22, 6, WoodLight);
            g.Bar(-9, -34, 18, 44, 0, Sand);
            g.Stroke("M-30 30 L-30 20 M-35 24 L-30 18 L-25 24 M-16 30 L-16 20 M-21 24 L-16 18 L-11 24", WoodDark, 4);
        });
        Sketch(ICON + "dialog_trade", Trade);
        Sketch(ICON + "swiftness", g =>
        {
            foreach (var (y, x) in new[] { (-16f, -34f), (2f, -46f), (20f, -36f) }) g.Line(Sky, 7, x, y, x + 22, y);
            g.At(11, 0, () => Icons.Draw(g, "clock"), 0.8f);
        });
        foreach (string name in new[] { "decoration", "inventory_toggle_2" }) Sketch(ICON + name, g => Ornament(g, DecorType.PALMTREE));
        Sketch(ACTION + "refresh", g =>
        {
            g.At(0, 14, () => Products.Draw(g, "apple"), 1.35f);
            foreach (float half in new[] { 0f, 180f })
                g.At(0, 0, () =>
                {
                    g.Stroke("M-38 8 C-41 -20 -20 -37 4 -36", Blue, 9);
                    g.Stroke("M4 -44 L15 -35 L4 -27Z", Blue, 5);
                    g.Fill("M4 -44 L15 -35 L4 -27Z", Blue);
                }, turn: half);
        });
        Sketch(ACTION + "compact_up", Press);
        Sketch(ICON + "dialog_pemby_sad", g => Bear(g, Clips.Stand.At(0.4f), Mood.Sad));
        Sketch(ICON + "dialog_pemby", g => Bear(g, Clips.Greet.At(0.5f), Mood.Happy));
    }

    static Drawing? FindOrnament(string path)
    {
        const string start = ICON + "decor_m";
        return path.StartsWith(start, StringComparison.OrdinalIgnoreCase) && path[start.Length..].Split('_') is [_, var number]
            && int.TryParse(number, out int kind) && Enum.IsDefined((DecorType)kind)
            ? new(Field, Sketched(g => Ornament(g, (DecorType)kind))) : null;
    }

    static void Ornament(Pen g, DecorType kind) => g.At(0, 30, () => Decor.Draw(g, kind), 77 / MathF.Max(Decor.Height(kind), 1.1f));

    static void Bear(Pen g, Pose pose, Mood mood) => g.At(0, 44, () => Rig.Draw(g, Mascot.Pemby, pose, false, mood), 0.76f);

    /// <summary>A present standing on (x, y), with its bow.</summary>
    static void Parcel(Pen g, float x, float y, float wide, float high, SKColor paper, SKColor ribbon)
    {
        float lid = high * 0.34f, band = wide * 0.19f;
        g.Block(x - wide / 2 + 3, y - high, wide - 6, high, 5, paper);
        g.Block(x - wide / 2, y - high - 2, wide, lid, 5, paper.Tone(0.24f));
        g.Bar(x - band / 2, y - high - 2, band, high + 2, 0, ribbon);
        g.At(x, y - high - 2, () =>
        {
            g.Body("M0 0 C-10 -28 -38 -24 -30 -8 C-25 1 -8 1 0 0Z", ribbon);
            g.Body("M0 0 C10 -28 38 -24 30 -8 C25 1 8 1 0 0Z", ribbon);
            g.Ball(0, -3, 7, ribbon.Tone(-0.2f));
        }, wide / 90);
    }

    static void Ring(Pen g, float x, float y, float radius)
    {
        using var paint = new SKPaint { Color = White, IsAntialias = true, IsStroke = true, StrokeWidth = 9 };
        g.Canvas.DrawCircle(x, y, radius, paint);
    }

    static void Trade(Pen g)
    {
        g.At(-22, 20, () => Logs(g), 0.5f);
        g.At(22, -19, () => Ice(g), 0.56f);
        g.Stroke("M-34 -8 C-34 -30 -22 -36 -8 -34 M-16 -44 L-6 -34 L-17 -24", Moss, 9);
        g.Stroke("M34 14 C34 34 24 40 9 38 M18 28 L7 38 L18 48", Blue, 9);
    }

    static void Tickets(Pen g)
    {
        g.At(-6, -6, () => Ticket(g, Rose), turn: -24);
        g.At(4, 8, () => Ticket(g, Sun), turn: 6);
    }

    static void Ticket(Pen g, SKColor color)
    {
        g.Body("M-38 -20 L38 -20 L38 -7 C30 -7 30 7 38 7 L38 20 L-38 20 L-38 7 C-30 7 -30 -7 -38 -7Z", color);
        for (int i = 0; i < 4; i++) g.Dot(18, -13 + i * 8.6f, 1.8f, White.A(0.9f));
        g.At(-8, 0, () => Icons.Draw(g, "heart"), 0.26f);
    }

    static void Press(Pen g)
    {
        g.Block(-44, -44, 88, 88, 10, Slate.Tone(0.2f));
        g.Bar(-33, -30, 66, 62, 5, Slate.Tone(-0.42f));
        g.Block(-7, -40, 14, 30, 4, Steel);
        g.Block(-31, -16, 62, 14, 4, Sun);
        for (int i = 0; i < 4; i++) g.Line(Ink.A(0.7f), 5, -22 + i * 15, -5, -16 + i * 15, -13);
        // What was once a crate.
        g.Block(-26, 6, 52, 25, 4, WoodLight);
        g.Stroke("M-24 17 L24 17 M-10 8 L-14 29 M11 8 L15 29", Wood, 4);
        g.Ball(33, 37, 4, Leaf);
    }

    static void Cloud(Pen g, string arrow, SKColor color)
    {
        g.Body("M-24 30 C-50 30 -52 -2 -28 -4 C-30 -34 8 -42 18 -20 C40 -26 52 0 40 14 C46 26 34 30 26 30Z", White.Mix(Sky, 0.22f));
        g.Stroke(arrow, color, 11);
    }

    static void HomeStore(Pen g)
    {
        g.Block(-36, -14, 72, 56, 6, Cream);
        g.Block(-28, 2, 24, 40, 4, Teal);
        g.Dot(-9, 23, 2.6f, Sun);
        g.Bar(4, 2, 26, 22, 4, Sky);
        g.Line(White.A(0.8f), 4, 9, 19, 19, 7);
        for (int i = 0; i < 5; i++)
        {
            var stripe = i % 2 == 0 ? Coral : White;
            float x = -45 + i * 18;
            g.Body(Outline.Svg($"M{x + 2} -36 L{x + 16} -36 L{x + 18} -12 C{x + 18} 0 {x} 0 {x} -12Z"), stripe, 0.7f);
        }
        g.Block(-42, -42, 84, 9, 4, Coral.Tone(-0.2f));
    }
}
