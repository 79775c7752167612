/*
 * Builds the host, texts and screen that the user interface tests share. Open makes a host with
 * the fonts loaded and has to come first, since objects join the open host and texts name their
 * font by weight. Build then puts a whole menu together from one Words record, using Card, Button,
 * Panel, Field and Line for the pieces. Tests that need less take only Open and Part and hang
 * their own components on plain rectangles.
 */
using static Engine.Building;

namespace Engine.Tests;

/// <summary>A menu as the game's screens are made: a panel with a title, cards in a grid and buttons, in a language.</summary>
static class SampleScreen
{
    /// <summary>
    /// Title, Hint, Buy and Close are used once or as a prefix, while Names decides how many cards
    /// there are. Hint may hold marks such as bold and color, since Build shows it with Markup on;
    /// the others are shown as they are.
    /// </summary>
    public sealed record Words(string Title, string Hint, string Buy, string Close, string[] Names);

    /// <summary>
    /// Eight names fill two rows of the four columns. The last one is a single word far wider than
    /// a card, so it tests shrinking and breaking inside a word.
    /// </summary>
    public static readonly Words German = new(
        "Geschäftsausstattung",
        "Regale, Kühlung und Kassen: <b>alles</b>, was dein Markt <color=#1C9FA0>heute</color> braucht.",
        "Kaufen",
        "Schließen",
        [
            "Obst- und Gemüsestand",
            "Bäckereiregal",
            "Kühlregal für Molkereiprodukte",
            "Süßwarenregal",
            "Tiefkühltruhe",
            "Fleischtheke",
            "Drogerieregal",
            "Donaudampfschifffahrtszubehörregal",
        ]
    );

    /// <summary>
    /// Needs the same number of names as the German set if both are to give the same grid. The
    /// accented letters also ask more of the fonts than plain Latin ones.
    /// </summary>
    public static readonly Words Greek = new(
        "Εξοπλισμός",
        "Ράφια, ψυγεία και ταμεία: <b>όλα</b> όσα <color=#1C9FA0>σήμερα</color> χρειάζεται το μαγαζί σου.",
        "Αγορά",
        "Κλείσιμο",
        [
            "Πάγκος φρούτων",
            "Ράφι αρτοποιίας",
            "Ψυγείο γαλακτοκομικών",
            "Ράφι γλυκών",
            "Καταψύκτης",
            "Πάγκος κρεάτων",
            "Ράφι καλλυντικών",
            "Ράφι για κατοικίδια",
        ]
    );

    /// <summary>
    /// Ink is more than a text color: mixed into other colors it gives the dark lips, and made
    /// nearly transparent the shadows, so a change here shows on every card, button and panel.
    /// </summary>
    static readonly Color Ink = Color.Parse("4A3158");
    static readonly Color Soft = Color.Parse("836F90");
    static readonly Color Teal = Color.Parse("1C9FA0");
    static readonly Color Green = Color.Parse("6CCB5F");
    static readonly Color Red = Color.Parse("FF6F6F");

    /// <summary>
    /// The caller owns the host and must dispose it.
    /// </summary>
    public static Host Open(int width, int height)
    {
        // A fixed seed keeps whatever the host draws at random the same from run to run.
        var host = new Host(
            new()
            {
                Width = width,
                Height = height,
                Seed = 1,
            }
        );
        // The font files are looked up beside the test assembly, so they have to be copied there
        // by the build. Each weight names Black as its bold face, which is what a bold mark in a
        // text of weight Bold turns to.
        string folder = Path.Combine(AppContext.BaseDirectory, "fonts");
        foreach (string weight in new[] { "Bold", "ExtraBold", "Black" })
            host.Fonts.Add(weight, Path.Combine(folder, $"MPlusRounded1c-{weight}.ttf"), bold: "Black");
        return host;
    }

    /// <summary>An empty rectangle below another object.</summary>
    public static SceneObject Part(string name, SceneObject parent, float width = 100, float height = 100)
    {
        var part = Rect(name, width, height);
        parent.Add(part);
        // Hands back the new part, not the parent, so that a test can go on adding components or
        // children to it.
        return part;
    }

    /// <summary>
    /// Needs a host from Open. Nothing is placed yet when this returns: the column, the grid and
    /// the hint's height are settled by the next frame, so run one before measuring.
    /// </summary>
    public static Canvas Build(Words words)
    {
        var canvas = new SceneObject("CanvasScreen").Add<Canvas>();
        // Later children are drawn over earlier ones, so the lawn comes first. Within the 600 high
        // panel the title and the close button keep to the top 70 units, where the field begins.
        // The hint takes the height of its lines and the cards, with GrowHeight, what is left of
        // the column. Prices rise by 250 per card, and only the second card is marked as chosen.
        canvas.Object.Add(
            Filling("Lawn", new Shape { Style = new() { Fill = Color.Parse("8CC962") } }),
            Rect("Panel", 860, 600, Panel(Teal))
                .Add(
                    Filling("Title", Line(words.Title, 32, Color.White, "Black", Ink, TextAlign.Left | TextAlign.Middle))
                        .Fill(30, 8, 330, 530),
                    Button(words.Close, 130, 46, Red).Pin(1, 1, -16, -12),
                    Filling(
                            "Field",
                            Field(),
                            new Column
                            {
                                Padding = new(14),
                                Spacing = 10,
                                Stretch = true,
                            }
                        )
                        .Fill(9, 70, 9, 16)
                        .Add(
                            Rect(
                                "Hint",
                                0,
                                0,
                                new SizeFitter { Height = true },
                                new Text
                                {
                                    Value = words.Hint,
                                    FontSize = 17,
                                    Font = "Bold",
                                    Color = Soft,
                                    Markup = true,
                                }
                            ),
                            Rect(
                                    "Cards",
                                    0,
                                    0,
                                    new LayoutElement { GrowHeight = 1 },
                                    new Grid
                                    {
                                        Columns = 4,
                                        CellSize = default,
                                        Spacing = new(13),
                                    }
                                )
                                .Add([.. words.Names.Select((name, i) => Card(name, $"{words.Buy} {(i + 1) * 250}", isChosen: i == 1))])
                        )
                )
        );
        return canvas;
    }

    /// <summary>
    /// The lower part is stacked by hand, counted from the bottom edge: button from 12 to 53, name
    /// from 58 to 102, picture from 108 upwards. Changing one height means moving what stands above
    /// it. The size of 0 by 0 is only a start, as the grid sets the real one. A card that isn't
    /// chosen has a border of width 0.
    /// </summary>
    static SceneObject Card(string name, string price, bool isChosen) =>
        Rect(
                "Card",
                0,
                0,
                new Shape
                {
                    Style = new()
                    {
                        Radius = 17,
                        Lip = 4.3f,
                        LipColor = Color.Parse("E8D5CF"),
                        Shadow = new(Ink.WithAlpha(0.16f), 2, 2.5f),
                        Border = isChosen ? 3 : 0,
                        BorderColor = Color.Parse("FFCB3E"),
                    },
                }
            )
            .Add(
                Filling(
                        "Picture",
                        new Shape
                        {
                            Style = new() { Radius = 11, Fill = Color.Parse("DDF0D3") },
                        }
                    )
                    .Fill(8, 8, 8, 108),
                Rect("Name", 0, 0, Line(name, 17, Ink)).Bottom(height: 44, margin: 8, up: 58),
                Button(price, 150, 41, Green).Pin(0.5f, 0, 0, 12)
            );

    /// <summary>
    /// The label's size follows the height: 0.4 * 46 = 18.4 for the close button, and Line lets it
    /// shrink to 80 percent of that, 14.72, when the word is too long.
    /// </summary>
    static SceneObject Button(string label, float width, float height, Color color)
    {
        // Also the outline of the label, so the white letters stand out in a shade that fits the
        // button.
        var lip = Color.Lerp(color, Ink, 0.35f);
        // The label keeps 7 units free below, more than the lip of 5, so that it is centred on the
        // face and not on the whole button.
        return Rect(
                "Button",
                width,
                height,
                new Shape
                {
                    Style = new()
                    {
                        Radius = 15.6f,
                        Fill = Color.Lerp(color, Color.White, 0.15f),
                        FillBottom = color,
                        Lip = 5,
                        LipColor = lip,
                        Gloss = 0.2f,
                        Shadow = new(Ink.WithAlpha(0.22f), 3, 2.5f),
                    },
                }
            )
            .Add(Filling("Label", Line(label, height * 0.4f, Color.White, edge: lip)).Fill(10, 2, 10, 7));
    }

    /// <summary>
    /// Lighter above than below, from one given color. Every call makes a new Shape, as a component
    /// belongs to a single object.
    /// </summary>
    static Shape Panel(Color color) =>
        new()
        {
            Style = new()
            {
                Radius = 25.6f,
                Fill = Color.Lerp(color, Color.White, 0.1f),
                FillBottom = color,
                Shine = 0.35f,
                Lip = 7,
                LipColor = Color.Lerp(color, Ink, 0.4f),
                Shadow = new(Ink.WithAlpha(0.42f), 13, 9),
            },
        };

    /// <summary>
    /// A pale ground on which the dark Ink and Soft texts can be read.
    /// </summary>
    static Shape Field() =>
        new()
        {
            Style = new()
            {
                Radius = 18,
                Fill = Color.Parse("FFFBF2"),
                FillBottom = Color.Parse("FFF0DA"),
            },
        };

    /// <summary>A short text that shrinks before it breaks.</summary>
    public static Text Line(
        string text,
        float size,
        Color color,
        string font = "ExtraBold",
        Color? edge = null,
        TextAlign align = TextAlign.Center | TextAlign.Middle
    ) =>
        new()
        {
            Value = text,
            Font = font,
            FontSize = size,
            AutoSize = true,
            MinSize = size * 0.8f,
            Color = color,
            Align = align,
            Outline = edge == null ? 0 : 0.08f,
            OutlineColor = edge ?? default,
        };
}
