using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>For players who meet others, look for their store on the map, and scan what they have bought.</summary>
public static partial class Gallery
{
    const string SOCIAL = "Textures/Social/", MAP_FOLDER = "Textures/Map/", SCANNER = "Textures/Scanner/";

    static void HangOnline()
    {
        HangSocial();
        HangMap();
        HangScanner();
    }

    static void HangSocial()
    {
        // White: its place decides whether it is gold, silver or bronze.
        Sketch(SOCIAL + "medal", g =>
        {
            g.Fill("M-26 8 L-34 48 L-18 40 L-6 48 L0 20 L6 48 L18 40 L34 48 L26 8Z", Hex("CFC6DA"));
            for (int i = 0; i < 12; i++) g.At(0, 0, () => g.Dot(0, -37, 9, Hex("DCD5E4")), turn: i * 30);
            g.Ball(0, -4, 37, Hex("EDE8F2"));
            g.Dot(0, -4, 28, White);
        });
        Sketch(SOCIAL + "friend", g =>
        {
            Disc(g, Leaf);
            g.At(0, 2, () => Icons.Draw(g, "friends"), 0.72f);
        });
        Sketch(SOCIAL + "add_friend", g =>
        {
            g.At(-8, 2, () => Icons.Draw(g, "staff"), 0.86f);
            g.Ball(28, 24, 19, Hex("6CCB5F"));
            g.Stroke("M20 24 L36 24 M28 16 L28 32", White, 6);
        });
        Sketch(SOCIAL + "trade", g =>
        {
            g.Block(-44, 0, 40, 40, 8, WoodLight);
            g.At(-24, 20, () => Logs(g), 0.36f);
            g.Block(4, -40, 40, 40, 8, Sky.Tone(0.3f));
            g.At(24, -20, () => Ice(g), 0.38f);
            g.Stroke("M-26 -10 C-26 -26 -18 -32 -6 -32 M-15 -41 L-5 -32 L-15 -23", Moss, 8);
            g.Stroke("M26 10 C26 28 18 33 6 33 M15 24 L5 33 L15 42", Coral, 8);
        });
        Sketch(SOCIAL + "gift", g =>
        {
            Parcel(g, 0, 20, 62, 48, Rose, Sun);
            // A hand that gives.
            g.Body("M-46 22 C-30 12 -14 16 -2 20 L20 20 C28 20 28 30 20 30 L4 31 L30 28 L42 20 C50 16 52 26 46 30 L24 44 C14 48 -6 46 -18 40 L-46 44Z",
                Hex("FBC9A0"));
            g.Block(-50, 16, 14, 32, 4, Teal);
        });
        // Stamps of letters: one for a picture, a longer one for goods that change hands.
        Hang(SOCIAL + "stamp", Square(50), g => g.Contour(1.2f, 0.34f, () => Perforated(g, 43, 43), Square(50)));
        var ticket = new SKRect(-96, -50, 96, 50);
        Hang(SOCIAL + "ticket", ticket, g => g.Contour(1.2f, 0.34f, () => Perforated(g, 89, 43), ticket));
        Hang(SOCIAL + "postmark", Square(50), g =>
        {
            var ink = Ink.A(0.55f);
            g.Stroke("M-44 0 A22 22 0 1 0 0 0 A22 22 0 1 0 -44 0Z M-38 0 A16 16 0 1 0 -6 0 A16 16 0 1 0 -38 0Z", ink, 2.6f);
            for (int i = -1; i <= 1; i++) g.Stroke(FormattableString.Invariant($"M2 {i * 11} q6 -6 12 0 t12 0 t12 0 t8 -3"), ink, 2.8f);
            g.Stroke("M-31 -5 L-13 -5 M-31 4 L-13 4", ink, 2.6f);
        });
        Sketch(SOCIAL + "swap", g =>
        {
            g.Stroke("M-34 -15 L32 -15 M14 -33 L34 -15 L16 0", Moss, 11);
            g.Stroke("M34 18 L-32 18 M-14 0 L-34 18 L-16 35", Coral, 11);
        });
        // The game's own pass for all that is online.
        Sketch(SOCIAL + "account", g =>
        {
            g.Block(-46, -32, 92, 66, 11, Teal);
            g.Bar(-39, -25, 78, 52, 7, Cream);
            g.At(-19, 3, () => Icons.Draw(g, "staff"), 0.4f);
            g.Bar(3, -14, 30, 6, 3, Steel);
            g.Bar(3, -2, 24, 6, 3, Stone.Tone(-0.1f));
            g.At(26, 19, () => Icons.Draw(g, "star"), 0.28f);
        });
        foreach (var (name, isOn) in new[] { ("online", true), ("offline", false) })
            Sketch(SOCIAL + name, g =>
            {
                var color = isOn ? Hex("6CCB5F") : Steel;
                g.Stroke("M-38 -8 C-18 -30 18 -30 38 -8 M-22 10 C-10 -3 10 -3 22 10", color.Tone(-0.2f), 13);
                g.Stroke("M-38 -10 C-18 -32 18 -32 38 -10 M-22 8 C-10 -5 10 -5 22 8", color, 11);
                g.Ball(0, 27, 9, color);
                if (!isOn) g.Stroke("M-32 34 L32 -34", Rose, 9);
            });
        // Turns while an answer is on its way.
        Hang(SOCIAL + "waiting", Square(50), g =>
        {
            for (int i = 0; i < 10; i++)
                g.At(0, 0, () => g.Dot(0, -38, 4 + i * 0.5f, White.A(0.14f + i * 0.095f)), turn: i * 36);
        });
        var bubble = new SKRect(-60, -40, 60, 46);
        Hang(SOCIAL + "followers", bubble, g => g.Contour(1.6f, 0.5f, () =>
        {
            g.Body("M-40 -36 L40 -36 C52 -36 58 -28 58 -16 L58 4 C58 16 52 24 40 24 L-14 24 L-30 42 L-30 24 L-40 24 C-52 24 -58 16 -58 4 L-58 -16 "
                + "C-58 -28 -52 -36 -40 -36Z", White, 0.35f);
            g.At(-32, -6, () => Icons.Draw(g, "heart"), 0.38f);
        }, bubble));
        Hang(SOCIAL + "video", new(-80, -45, 80, 45), g =>
        {
            g.Bar(-80, -45, 160, 90, 10, Grape.Tone(0.55f));
            g.Dot(-44, -8, 34, Grape.Tone(0.7f));
            g.Bar(-80, 22, 160, 23, 8, Grape.Tone(0.25f));
            g.At(0, -2, () => Icons.Show(g, "video", 0, 0, 62));
        });
    }

    static void Perforated(Pen g, float wide, float high)
    {
        g.Bar(-wide, -high, 2 * wide, 2 * high, 3, White);
        const float step = 11;
        for (float x = -wide + step / 2; x < wide; x += step)
            foreach (float y in new[] { -high, high }) g.Dot(x, y, 3.9f, White);
        for (float y = -high + step / 2; y < high; y += step)
            foreach (float x in new[] { -wide, wide }) g.Dot(x, y, 3.9f, White);
    }

    static void HangMap()
    {
        // All but the group stand with their tip on the lower edge's middle.
        Marker("marker_store", Coral, g => g.At(0, 0, () => HomeStore(g), 0.36f));
        Marker("marker_home", Rose, g => g.At(0, 0, () => Icons.Draw(g, "heart"), 0.46f));
        Marker("marker", Blue, g => g.At(0, 1, () => Icons.Draw(g, "staff"), 0.42f));
        Sketch(MAP_FOLDER + "marker_group", g =>
        {
            g.Ball(0, 0, 47, Coral);
            g.Dot(0, 0, 36, Cream);
            foreach (var (x, y, size) in new[] { (-14f, -10f, 0.3f), (14f, -10f, 0.3f), (0f, 11f, 0.36f) }) g.At(x, y, () => HomeStore(g), size);
        });
    }

    static void Marker(string name, SKColor color, Action<Pen> inside)
    {
        var room = new SKRect(-44, -108, 44, 0);
        Hang(MAP_FOLDER + name, room, g =>
        {
            g.SoftDot(4, -5, 17, 4.5f, Ink.A(0.35f), 2);
            g.Contour(1.8f, 0.6f, () =>
            {
                g.Body("M0 -4 C-10 -24 -40 -34 -40 -65 C-40 -89 -22 -104 0 -104 C22 -104 40 -89 40 -65 C40 -34 10 -24 0 -4Z", color);
                g.Dot(0, -65, 28, Cream);
                g.At(0, -65, () => inside(g));
            }, room);
        });
    }

    static void HangScanner()
    {
        // Corners around what the camera shall see, and the light that runs up and down between them.
        Hang(SCANNER + "frame", new(-200, -130, 200, 130), g =>
        {
            foreach (var (color, width, down) in new[] { (Ink.A(0.35f), 16f, 3f), (Mint, 13f, 0f), (White.A(0.5f), 4f, -3f) })
                foreach (float x in new[] { -1f, 1f })
                    foreach (float y in new[] { -1f, 1f })
                        g.At(0, down, () => g.Stroke("M188 62 L188 96 C188 110 180 118 166 118 L124 118", color, width), sx: x, sy: y);
        });
        Hang(SCANNER + "line", new(-190, -24, 190, 24), g =>
        {
            g.Halo(0, 0, 190, 24, Rose.A(0.75f));
            g.Bar(-176, -3.5f, 352, 7, 3.5f, Rose);
            g.Bar(-168, -1.8f, 336, 2.6f, 1.3f, White.A(0.85f));
        });
        Sketch(SCANNER + "success", g =>
        {
            Burst(g, 14, 48, 42, Moss);
            g.Ball(0, 0, 38, Hex("6CCB5F"));
            g.Stroke("M-18 2 L-5 15 L20 -13", White, 12);
        });
        // Grown with care, and paid fairly.
        Sketch(SCANNER + "fair", g =>
        {
            g.Ball(0, 0, 46, Moss);
            g.Dot(0, 0, 37, Hex("F3FBE6"));
            g.Body("M-28 12 C-30 -16 -10 -28 22 -26 C24 2 4 18 -18 14Z", Leaf);
            g.Stroke("M-26 22 C-18 6 -6 -6 10 -15", Moss, 4);
            g.At(16, 16, () => Icons.Draw(g, "heart"), 0.34f);
        });
    }
}
