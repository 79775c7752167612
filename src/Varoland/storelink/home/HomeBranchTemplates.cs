/*
 * Builds the object trees for the tab of the home store and for the dialog about a single store.
 * Tab joins Choice and Ranking with the views for loading and failure, and Detail builds the
 * dialog. Choice and Detail share Map, Row and Rank make the entries of the two lists, and Column
 * places what stands along the left edge. Texts that depend on a store start empty, and behaviour
 * comes from the components attached here. Many sizes and offsets lean on each other, so a changed
 * one has to be followed through its neighbours.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The store where the player likes to shop: all stores to choose from, one of them, and how it does.</summary>
static class HomeBranchTemplates
{
    static readonly Color Land = Color.Parse("E2F0C4");

    [Template("Prefabs/UI/UISocialMenuTabHomeBranch")]
    static SceneObject Tab() => SocialTemplates.Page(new UISocialMenuTabHomeBranch(), Choice(), Loading(), Ranking(), Failure());

    // ---- all stores ----

    static SceneObject Choice()
    {
        const float ListWidth = 356;
        // Content is both the child of the list and what its ScrollView is given to move, so both
        // places must name the same object.
        var pages = Rect("Content", 0, 0, new Column { Stretch = true, Spacing = 2 }).Top(0).Add(SceneObject.Of(Row));
        var list = Rect(
                "Stores",
                ListWidth,
                0,
                new Shape { Style = new() { Fill = Color.Clear } },
                new Clip(),
                new ScrollView { Content = pages.Rect },
                new StoreView()
            )
            .Add(pages);
        var search = Field("Search", "", ListWidth, limit: 40, hintKey: "homebranch_search").With(new Search());
        // The map begins at 390: 17 of margin, 356 of list and 17 between them. The list and the
        // notice for an empty search take the same column, 80 below the top, which leaves the
        // search field its room.
        return Filling("List", new ListView())
            .Add(
                search.Pin(0, 1, 17, -17),
                Column(list, ListWidth, 80),
                Column(Nothing("Nothing", IconOf("pin"), "homebranch_search_empty"), ListWidth, 80),
                Map("Map").Fill(ListWidth + 34, 17, 17, 17)
            );
    }

    /// <summary>Along the left edge, from so far down on.</summary>
    static SceneObject Column(SceneObject what, float width, float down)
    {
        // Anchored to the full height of the parent, so SizeDelta takes away what stays free: down
        // above and 17 below. The middle then has to move by half the difference. With down at 80
        // the height is the parent's less 97 and the middle sinks by 31.5, which puts the top edge
        // 80 down and the bottom edge 17 up.
        var rect = what.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(width, -(down + 17)), new(17, (17 - down) / 2));
        return what;
    }

    /// <summary>
    /// The width of 0 is left to the stretching column, while the height of 68 is given to the
    /// rectangle and to the layout alike and must agree. Both texts start at 70 because the icon
    /// ends at 63.
    /// </summary>
    static SceneObject Row() =>
        Rect("Store", 0, 68, new Shape { Style = CardStyle }, new Button(), new StoreEntry(), new LayoutElement { Height = 68 })
            .Add(
                Icon("Icon", Host.Current.Pictures?.Find("Textures/Map/marker_store"), 53).Pin(0, 0.5f, 10, 1.5f),
                Line("Street", 20, Ink).Fill(70, 8.5f, 11.5f, 33),
                Line("City", 15.5f, InkSoft).Fill(70, 36, 11.5f, 8.5f)
            );

    /// <summary>
    /// Gives back an object that fills its parent and bears the name, so callers narrow it with
    /// Fill when it shares the space with something else.
    /// </summary>
    static SceneObject Line(string name, float size, Color color, string text = "")
    {
        var words = Label(text, size, color);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Filling(name, words);
    }

    /// <summary>
    /// Has no size of its own, so whoever uses it must call Fill. MarkerCluster and MapKeys look
    /// for the MapView on their own object, which is why all three are attached together.
    /// </summary>
    static SceneObject Map(string name) =>
        Rect(
            name,
            0,
            0,
            new Shape
            {
                Style = new() { Radius = 17, Fill = Land },
            },
            new Clip { Radius = 17 },
            new MapView(),
            new MarkerCluster(),
            new MapKeys()
        );

    /// <summary>For those without a wheel.</summary>
    sealed class MapKeys : Component
    {
        protected override void Started()
        {
            var map = Get<MapView>()!;
            // The index stacks the keys upwards from the lower right corner: minus sits at 11.5
            // and plus at 65.5. Steps of 54 leave 7 between keys that are 47 high.
            foreach (var (i, (sign, step)) in new[] { ("–", -1), ("+", 1) }.Index())
            {
                var key = Pressable(
                    "Zoom" + sign,
                    47,
                    47,
                    Sky,
                    Filling("Face").Add(Filling("Sign", Title(sign, 31, Deep(Sky, 0.55f))).Fill(0, 0, 0, 5.5f))
                );
                // The zoom is read at the click and not while building, so each press counts from
                // the scale that the map has by then.
                key.Get<Button>()!.Clicked += () => map.SetZoom(map.Zoom + step);
                Object.Add(key.Pin(1, 0, -11.5f, 11.5f + 54 * i));
            }
        }
    }

    // ---- the week ----

    static SceneObject Ranking()
    {
        const float Side = 398;
        var info = Words("", 20, Ink);
        var pages = Rect("Content", 0, 0, new Column { Stretch = true, Spacing = 2 }).Top(0).Add(SceneObject.Of(static () => Rank("Rank")));
        var others = Filling(
                "Others",
                new Shape { Style = new() { Fill = Color.Clear } },
                new Clip(),
                new ScrollView { Content = pages.Rect },
                new StoreRankView()
            )
            .Add(pages);
        // Everything is placed by its distance from the top: the own rank covers 208 to 282, the
        // info 299 to 420, and the pill follows at 435. A taller part pushes nothing down, so
        // those below it must be moved by hand.
        var own = Filling("Own")
            .Add(
                Rect("Title", 0, 0, Words("homebranch_ranking", 28, Coral, "Black")).Top(43, 0, 11.5f),
                Icon("Picture", Host.Current.Pictures?.Find("Textures/UI/ui_social_btn_popup_header_homestore"), 135).Pin(0.5f, 1, 0, -60),
                Rank("MyStore").Top(74, 0, 208),
                Rect("Info", 0, 0, info).Top(121, 7, 299),
                Pill("Time", Side - 43, 46, Filling("Remaining", Label("", 20, Ink)).Fill(14, 0, 14, 3)).Pin(0.5f, 1, 0, -435)
            );
        // The others begin at 435, which is 17 of margin, 398 of own column and 20 between them.
        return Filling("Ranked", new RankView()).Add(Column(own, Side, 0), others.Fill(Side + 37, 17, 17, 17));
    }

    /// <summary>
    /// Used for the entries of the list and for the player's own store, told apart only by the
    /// name. The texts keep 121 free on the right, since the points take 100 and stand 17 from the
    /// edge.
    /// </summary>
    static SceneObject Rank(string name)
    {
        var points = Label("", 21, Ink);
        points.Align = TextAlign.Right | TextAlign.Middle;
        var medal = Rect("Medal", 50, 50, new Medal())
            .Add(
                Filling(
                    "Plate",
                    new Image
                    {
                        Picture = Host.Current.Pictures?.Find("Textures/Social/medal"),
                        KeepAspect = true,
                        IsPointerTarget = false,
                    }
                ),
                Filling("Position", Label("", 24, Ink, "Black")).Fill(0, 0, 0, 5.5f)
            );
        return Rect(name, 0, 74, new Shape { Style = CardStyle }, new Button(), new StoreRank(), new LayoutElement { Height = 74 })
            .Add(
                medal.Pin(0, 0.5f, 10, 1.5f),
                Line("Street", 20, Ink).Fill(70, 10, 121, 34),
                Line("Zip", 15.5f, InkSoft).Fill(70, 40, 121, 10),
                Rect("Points", 100, 43, points).Pin(1, 0.5f, -17, 1.5f)
            );
    }

    // ---- one store ----

    [Template("Prefabs/UI/UIDialogStoreEntryDetail")]
    static SceneObject Detail()
    {
        const float Width = 839,
            Height = 540,
            MapWidth = 384;
        // The facts stop 92 above the bottom because the buttons reach up to 83.5. Select and
        // Deselect have the same size and place, so they would cover each other if both were
        // active.
        var details = Filling("Details")
            .Add(
                Map("Map").Fill(14, 14, Width - 31 - MapWidth, 14),
                Rect("Facts", 0, 0, new Column { Stretch = true, Spacing = 11.5f })
                    .Fill(MapWidth + 40, 21, 17, 92)
                    .Add(
                        Fact("Address", null, 24, 68),
                        Fact("Opening", "homebranch_opening", 21, 65),
                        Fact("Points", "homebranch_points", 21, 65),
                        Followers()
                    ),
                WordButton("Select", "homebranch_button_select", 356, 65, Green).With(new MainButton()).Pin(1, 0, -26, 18.5f),
                WordButton("Deselect", "homebranch_button_deselect", 356, 65, Coral).Pin(1, 0, -26, 18.5f)
            );
        return Dialog(
            new UIDialogStoreEntryDetail(),
            Panel("Panel", Width, Height, Coral, 50, Loading(), details)
                .Add(
                    Rect("Title", 0, 0, Edged("homebranch_popup_title", 30, Coral)).Top(44, 64, 10),
                    SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f)
                )
        );
    }

    /// <summary>
    /// The outer object is called Fact whatever is asked for; the given name goes to the text
    /// inside. Without a title key the value keeps the whole height, as the address does.
    /// </summary>
    static SceneObject Fact(string name, string? titleKey, float size, float height)
    {
        var value = Line(name, size, Ink);
        var fact = Rect("Fact", 0, 0, new LayoutElement { Height = height }).Add(value);
        if (titleKey == null)
            return fact;
        var title = Words(titleKey, 15.5f, InkSoft);
        title.Align = TextAlign.Left | TextAlign.Middle;
        // Leaves 24 free above the value for the title, which is 23 high.
        value.Fill(0, 24);
        return fact.Add(Rect("Title", 0, 0, title).Top(23));
    }

    /// <summary>
    /// The number is set off from the edges of the bubble unevenly, 38 from the left but 8.5 from
    /// the right, to fit this picture. Another picture needs other margins.
    /// </summary>
    static SceneObject Followers() =>
        Rect("Fact", 0, 0, new LayoutElement { Height = 64 })
            .Add(
                Rect(
                        "Bubble",
                        92,
                        65,
                        new Image
                        {
                            Picture = Host.Current.Pictures?.Find("Textures/Social/followers"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 0.5f)
                    .Add(Filling("Followers", Label("", 20, Ink)).Fill(38, 5.5f, 8.5f, 18.5f))
            );
}
