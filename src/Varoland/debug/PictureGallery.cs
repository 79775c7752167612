/*
 * Shows the pictures of the game in pages of a grid. Family reads the wanted page from a path and
 * returns a function that builds it, or null if the path isn't for the gallery or names no page.
 * Build sets up title, grid and arrows once; after that only Turn changes what is seen, by
 * replacing the cells.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>
/// Every picture of the game by families: <c>--show Gallery</c>, or at once the page wanted: <c>--show Gallery/Icons/2</c>.
/// </summary>
static class PictureGallery
{
    const string NAME = "Gallery";
    const int COLUMNS = 10;
    const int ROWS = 6;

    public static Func<SceneObject>? Family(string path)
    {
        string[] wanted = path.Split('/');
        if (!wanted[0].Equals(NAME, StringComparison.OrdinalIgnoreCase))
            return null;
        // A family is cut into pages of 60 with numbers from 1: 130 pictures under "Icons" give
        // "Icons/1" and "Icons/2" with 60 each and "Icons/3" with 10.
        var pages = Art
            .Gallery.Families.SelectMany(static family =>
                family.Paths.Chunk(COLUMNS * ROWS).Select((paths, i) => (Title: $"{family.Name}/{i + 1}", Paths: paths))
            )
            .ToList();
        // "Gallery" opens the first page of all, "Gallery/Icons" becomes "Icons/1", and a longer
        // path is taken as the title itself.
        string page = wanted.Length switch
        {
            1 => pages[0].Title,
            2 => wanted[1] + "/1",
            _ => string.Join('/', wanted[1..]),
        };
        int first = pages.FindIndex(p => p.Title.Equals(page, StringComparison.OrdinalIgnoreCase));
        return first < 0 ? null : () => Build(pages, first);
    }

    static SceneObject Build(IReadOnlyList<(string Title, string[] Paths)> pages, int first)
    {
        var title = Kit.Label("", 21, Kit.Ink);
        var grid = new Grid
        {
            Columns = COLUMNS,
            Rows = ROWS,
            CellSize = default,
            Spacing = new(6),
        };
        var sheet = Filling("Sheet", grid).Fill(16, 60, 16, 12);
        // Lives on in the arrows' handlers, which turn the page through the same variable.
        int page = first;
        var view = Kit.Ground(NAME, Color.Parse("EFE3D2"), Color.Parse("E4D6C4"));
        // A turn by nothing fills the first view.
        Turn(0);
        return view.Add(
            sheet,
            Rect("Title", 700, 50, title).Pin(0.5f, 1, 0, -4),
            Arrow("left", -1).Pin(0, 1, 16, -4),
            Arrow("right", 1).Pin(1, 1, -16, -4)
        );

        SceneObject Arrow(string sign, int by)
        {
            var arrow = Kit.SignButton(sign, sign, 50, Kit.Sky);
            arrow.Get<Button>()!.Clicked += () => Turn(by);
            return arrow;
        }

        void Turn(int by)
        {
            // Adding the count keeps the remainder from going negative: one back from page 0 of 5
            // gives 4, so the pages run in a circle.
            page = (page + by + pages.Count) % pages.Count;
            title.Value = pages[page].Title;
            // Walks over a copy, since destroying a cell changes the children.
            foreach (var cell in sheet.Children.ToArray())
                cell.Destroy();
            foreach (string path in pages[page].Paths)
                sheet.Add(Cell(path));
        }
    }

    static SceneObject Cell(string path)
    {
        // The longer prefix has to go first, or "ui_icon_gift" would end as "icon_gift" instead of
        // "gift". A path without a slash is used whole.
        string name = path[(path.LastIndexOf('/') + 1)..].Replace("ui_icon_", "").Replace("ui_", "");
        // Without a size of its own, as the grid arranges the cells. The picture leaves 18 free at
        // the bottom for the name.
        return Rect(name, 0, 0)
            .Add(
                Filling("Picture", new Image { Picture = SpriteLoader.GetInstance().TryGetSprite(path), KeepAspect = true })
                    .Fill(2, 2, 2, 18),
                Rect("Name", 0, 18, Kit.Label(name, 12, Kit.InkSoft, "Bold")).Bottom(18)
            );
    }
}
