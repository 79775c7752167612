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
        const float ListWidth = 500;
        var pages = Rect("Content", 0, 0, new Column { Stretch = true, Spacing = 2 }).Top(0).Add(SceneObject.Of(Row));
        var list = Rect(
                "Stores",
                ListWidth * Px,
                0,
                new Shape { Style = new() { Fill = Color.Clear } },
                new Clip(),
                new ScrollView { Content = pages.Rect },
                new StoreView()
            )
            .Add(pages);
        var search = Field("Search", "", ListWidth, limit: 40, hintKey: "homebranch_search").With(new Search());
        return Filling("List", new ListView())
            .Add(
                search.Pin(0, 1, 24 * Px, -24 * Px),
                Column(list, ListWidth, 112),
                Column(Nothing("Nothing", IconOf("pin"), "homebranch_search_empty"), ListWidth, 112),
                Map("Map").Fill((ListWidth + 48) * Px, 24 * Px, 24 * Px, 24 * Px)
            );
    }

    /// <summary>Along the left edge, from so far down on.</summary>
    static SceneObject Column(SceneObject what, float width, float down)
    {
        var rect = what.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(width * Px, -(down + 24) * Px), new(24 * Px, (24 - down) / 2 * Px));
        return what;
    }

    static SceneObject Row() =>
        Rect("Store", 0, 96 * Px, new Shape { Style = CardStyle }, new Button(), new StoreEntry(), new LayoutElement { Height = 96 * Px })
            .Add(
                Icon("Icon", Host.Current.Pictures?.Find("Textures/Map/marker_store"), 74).Pin(0, 0.5f, 14 * Px, 2 * Px),
                Line("Street", 28, Ink).Fill(98 * Px, 12 * Px, 16 * Px, 46 * Px),
                Line("City", 22, InkSoft).Fill(98 * Px, 50 * Px, 16 * Px, 12 * Px)
            );

    static SceneObject Line(string name, float size, Color color, string text = "")
    {
        var words = Label(text, size, color);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Filling(name, words);
    }

    static SceneObject Map(string name) =>
        Rect(
            name,
            0,
            0,
            new Shape
            {
                Style = new() { Radius = 24 * Px, Fill = Land },
            },
            new Clip { Radius = 24 * Px },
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
            foreach (var (i, (sign, step)) in new[] { ("–", -1), ("+", 1) }.Index())
            {
                var key = Pressable(
                    "Zoom" + sign,
                    66,
                    66,
                    Sky,
                    Filling("Face").Add(Filling("Sign", Title(sign, 44, Deep(Sky, 0.55f))).Fill(0, 0, 0, 8 * Px))
                );
                key.Get<Button>()!.Clicked += () => map.SetZoom(map.Zoom + step);
                Object.Add(key.Pin(1, 0, -16 * Px, (16 + 76 * i) * Px));
            }
        }
    }

    // ---- the week ----

    static SceneObject Ranking()
    {
        const float Side = 560;
        var info = Words("", 28, Ink);
        var pages = Rect("Content", 0, 0, new Column { Stretch = true, Spacing = 2 }).Top(0).Add(SceneObject.Of(static () => Rank("Rank")));
        var others = Filling(
                "Others",
                new Shape { Style = new() { Fill = Color.Clear } },
                new Clip(),
                new ScrollView { Content = pages.Rect },
                new StoreRankView()
            )
            .Add(pages);
        var own = Filling("Own")
            .Add(
                Rect("Title", 0, 0, Words("homebranch_ranking", 40, Coral, "Black")).Top(60 * Px, 0, 16 * Px),
                Icon("Picture", Host.Current.Pictures?.Find("Textures/UI/ui_social_btn_popup_header_homestore"), 190)
                    .Pin(0.5f, 1, 0, -84 * Px),
                Rank("MyStore").Top(104 * Px, 0, 292 * Px),
                Rect("Info", 0, 0, info).Top(170 * Px, 10 * Px, 420 * Px),
                Pill("Time", Side - 60, 64, Filling("Remaining", Label("", 28, Ink)).Fill(20 * Px, 0, 20 * Px, 4 * Px))
                    .Pin(0.5f, 1, 0, -612 * Px)
            );
        return Filling("Ranked", new RankView()).Add(Column(own, Side, 0), others.Fill((Side + 52) * Px, 24 * Px, 24 * Px, 24 * Px));
    }

    static SceneObject Rank(string name)
    {
        var points = Label("", 30, Ink);
        points.Align = TextAlign.Right | TextAlign.Middle;
        var medal = Rect("Medal", 70 * Px, 70 * Px, new Medal())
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
                Filling("Position", Label("", 34, Ink, "Black")).Fill(0, 0, 0, 8 * Px)
            );
        return Rect(
                name,
                0,
                104 * Px,
                new Shape { Style = CardStyle },
                new Button(),
                new StoreRank(),
                new LayoutElement { Height = 104 * Px }
            )
            .Add(
                medal.Pin(0, 0.5f, 14 * Px, 2 * Px),
                Line("Street", 28, Ink).Fill(98 * Px, 14 * Px, 170 * Px, 48 * Px),
                Line("Zip", 22, InkSoft).Fill(98 * Px, 56 * Px, 170 * Px, 14 * Px),
                Rect("Points", 140 * Px, 60 * Px, points).Pin(1, 0.5f, -24 * Px, 2 * Px)
            );
    }

    // ---- one store ----

    [Template("Prefabs/UI/UIDialogStoreEntryDetail")]
    static SceneObject Detail()
    {
        const float Width = 1180,
            Height = 760,
            MapWidth = 540;
        var details = Filling("Details")
            .Add(
                Map("Map").Fill(20 * Px, 20 * Px, (Width - 44 - MapWidth) * Px, 20 * Px),
                Rect("Facts", 0, 0, new Column { Stretch = true, Spacing = 16 * Px })
                    .Fill((MapWidth + 56) * Px, 30 * Px, 24 * Px, 130 * Px)
                    .Add(
                        Fact("Address", null, 34, 96),
                        Fact("Opening", "homebranch_opening", 30, 92),
                        Fact("Points", "homebranch_points", 30, 92),
                        Followers()
                    ),
                WordButton("Select", "homebranch_button_select", 500, 92, Green).With(new MainButton()).Pin(1, 0, -36 * Px, 26 * Px),
                WordButton("Deselect", "homebranch_button_deselect", 500, 92, Coral).Pin(1, 0, -36 * Px, 26 * Px)
            );
        return DialogTemplates.Dialog(
            new UIDialogStoreEntryDetail(),
            Panel("Panel", Width, Height, Coral, 70, Loading(), details)
                .Add(
                    Rect("Title", 0, 0, Edged("homebranch_popup_title", 42, Coral)).Top(62 * Px, 90 * Px, 14 * Px),
                    SignButton("Close", "close", 72, Close).Pin(1, 1, -16 * Px, -12 * Px)
                )
        );
    }

    static SceneObject Fact(string name, string? titleKey, float size, float height)
    {
        var value = Line(name, size, Ink);
        var fact = Rect("Fact", 0, 0, new LayoutElement { Height = height * Px }).Add(value);
        if (titleKey == null)
            return fact;
        var title = Words(titleKey, 22, InkSoft);
        title.Align = TextAlign.Left | TextAlign.Middle;
        value.Fill(0, 34 * Px);
        return fact.Add(Rect("Title", 0, 0, title).Top(32 * Px));
    }

    static SceneObject Followers() =>
        Rect("Fact", 0, 0, new LayoutElement { Height = 90 * Px })
            .Add(
                Rect(
                        "Bubble",
                        130 * Px,
                        92 * Px,
                        new Image
                        {
                            Picture = Host.Current.Pictures?.Find("Textures/Social/followers"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 0.5f)
                    .Add(Filling("Followers", Label("", 28, Ink)).Fill(54 * Px, 8 * Px, 12 * Px, 26 * Px))
            );
}
