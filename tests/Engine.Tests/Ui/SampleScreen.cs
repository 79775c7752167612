namespace Engine.Tests;

/// <summary>A menu as the game's screens are made: a panel with a title, cards in a grid, buttons, a bar, in a language.</summary>
static class SampleScreen
{
    static readonly Color Ink = Color.Parse("4A3158"), Teal = Color.Parse("1C9FA0"), Green = Color.Parse("6CCB5F");

    public sealed record Words(string Title, string Hint, string Buy, string Close, string[] Names);

    public static readonly Words German = new("Geschäftsausstattung", "Regale, Kühlung und Kassen: <b>alles</b>, was dein Markt <color=#1C9FA0>heute</color> braucht.",
        "Kaufen", "Schließen", ["Obst- und Gemüsestand", "Bäckereiregal", "Kühlregal für Molkereiprodukte", "Süßwarenregal", "Tiefkühltruhe", "Fleischtheke",
            "Drogerieregal", "Donaudampfschifffahrtszubehörregal"]);

    public static readonly Words Greek = new("Εξοπλισμός", "Ράφια, ψυγεία και ταμεία: <b>όλα</b> όσα <color=#1C9FA0>σήμερα</color> χρειάζεται το μαγαζί σου.",
        "Αγορά", "Κλείσιμο", ["Πάγκος φρούτων", "Ράφι αρτοποιίας", "Ψυγείο γαλακτοκομικών", "Ράφι γλυκών", "Καταψύκτης", "Πάγκος κρεάτων", "Ράφι καλλυντικών", "Ράφι για κατοικίδια"]);

    public static Host Open(int width, int height)
    {
        var host = new Host(new() { Width = width, Height = height, Seed = 1 });
        AddFonts(host);
        return host;
    }

    public static void AddFonts(Host host)
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "fonts");
        host.Fonts.Add("Bold", Path.Combine(folder, "MPlusRounded1c-Bold.ttf"), bold: "Black");
        host.Fonts.Add("ExtraBold", Path.Combine(folder, "MPlusRounded1c-ExtraBold.ttf"), bold: "Black");
        host.Fonts.Add("Black", Path.Combine(folder, "MPlusRounded1c-Black.ttf"));
    }

    public static SceneObject Rect(string name, SceneObject? parent, float width = 100, float height = 100)
    {
        var made = new SceneObject(name, parent);
        made.Add<RectTransform>().SizeDelta = new(width, height);
        return made;
    }

    public static Text Write(SceneObject parent, string text, float size, Color color, string font = "ExtraBold")
    {
        var made = Rect("Text", parent);
        return (Text)made.Add(new Text { Value = text, FontSize = size, Color = color, Font = font, AutoSize = true, MinSize = size * 0.8f, Markup = true });
    }

    static SceneObject Button(SceneObject parent, string label, float width, float height, Color color)
    {
        var made = Rect("Button", parent, width, height);
        var lip = Color.Lerp(color, Ink, 0.35f);
        made.Add(new Shape
        {
            Style = new()
            {
                Radius = 15.6f, Fill = Color.Lerp(color, Color.White, 0.15f), FillBottom = color, Lip = 5, LipColor = lip, Gloss = 0.2f,
                Shadow = new(Ink.WithAlpha(0.22f), 3, 2.5f),
            },
        });
        var text = Write(made, label, height * 0.4f, Color.White);
        (text.Outline, text.OutlineColor) = (0.07f, lip);
        text.Object.Rect!.Fill(10, 2, 10, 7);
        return made;
    }

    public static Canvas Build(Words words)
    {
        var canvas = new SceneObject("CanvasScreen").Add<Canvas>();
        var dim = Rect("Dim", canvas.Object);
        dim.Rect!.Fill();
        dim.Add(new Shape { Style = new() { Fill = Color.Parse("8CC962") } });

        var panel = Rect("Panel", canvas.Object, 860, 600);
        panel.Add(new Shape
        {
            Style = new()
            {
                Radius = 25.6f, Fill = Color.Lerp(Teal, Color.White, 0.1f), FillBottom = Teal, Lip = 7, LipColor = Color.Lerp(Teal, Ink, 0.4f),
                Shine = 0.35f, Shadow = new(Ink.WithAlpha(0.42f), 13, 9),
            },
        });
        var title = Write(panel, words.Title, 32, Color.White, "Black");
        title.Object.Rect!.Fill(30, 8, 330, 530);
        title.Align = TextAlign.Left | TextAlign.Middle;
        (title.Outline, title.OutlineColor) = (0.08f, Color.Lerp(Teal, Ink, 0.6f));
        Button(panel, words.Close, 130, 46, Color.Parse("FF6F6F")).Rect!.Pin(1, 1, -16, -12);

        var field = Rect("Field", panel);
        field.Rect!.Fill(9, 70, 9, 16);
        field.Add(new Shape { Style = new() { Radius = 18, Fill = Color.Parse("FFFBF2"), FillBottom = Color.Parse("FFF0DA") } });
        var column = (Column)field.Add(new Column { Padding = new(16, 12, 16, 12), Spacing = 10, Stretch = true });
        var hint = Write(column.Object, words.Hint, 17, Color.Parse("836F90"), "Bold");
        hint.AutoSize = false;
        hint.Add<SizeFitter>().Height = true;

        var grid = Rect("Cards", column.Object);
        grid.Add(new LayoutElement { GrowHeight = 1 });
        grid.Add(new Grid { Columns = 4, CellSize = new(0, 0), Spacing = new(13, 13) });
        for (int i = 0; i < words.Names.Length; i++)
        {
            var card = Rect("Card", grid);
            card.Add(new Shape
            {
                Style = new()
                {
                    Radius = 17, Lip = 4.3f, LipColor = Color.Parse("E8D5CF"), Shadow = new(Ink.WithAlpha(0.16f), 2, 2.5f),
                    Border = i == 1 ? 3 : 0, BorderColor = Color.Parse("FFCB3E"),
                },
            });
            var picture = Rect("Picture", card);
            picture.Rect!.Fill(8, 8, 8, 108);
            picture.Add(new Shape { Style = new() { Radius = 11, Fill = Color.Lerp(Color.Parse(i % 2 == 0 ? "7FCB55" : "72CCF5"), Color.White, 0.74f) } });
            var name = Write(card, words.Names[i], 17, Ink);
            name.Object.Rect!.Fill(8, 0, 8, 56);
            name.Object.Rect.AnchorMax = new(1, 0);
            name.Object.Rect.SizeDelta = new(-16, 44);
            name.Object.Rect.AnchoredPosition = new(0, 80);
            Button(card, words.Buy + " " + (i + 1) * 250, 150, 41, Green).Rect!.Pin(0.5f, 0, 0, 12);
        }
        return canvas;
    }
}
