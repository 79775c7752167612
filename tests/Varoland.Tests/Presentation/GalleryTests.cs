/*
 * Paints the gallery's drawings into bitmaps and checks them pixel by pixel, or checks only that a
 * name finds a drawing. Gallery.Find leads from a path to a drawing, and Paint turns that into an
 * image and an anchor, the pixel where the drawing's own zero lies. The last two tests go through
 * DrawnPictures, which puts files from a folder before drawings and has a version that follows the
 * colours of the seasons. Those colours are static, so a test that changes them must put them
 * back.
 */
using System.Collections.Concurrent;
using Art;
using SkiaSharp;

namespace Varoland.Tests;

public class GalleryTests
{
    /// <summary>Those fill their frame: whole places, and grounds of the window.</summary>
    static readonly string[] Filling =
    [
        "Textures/Story/story_",
        "Textures/Splash/default",
        "Textures/Splash/blank",
        "Textures/Events/Swipe_bg_",
    ];

    /// <summary>Many at once, as the game does; each shows something and lies within its bounds.</summary>
    [Fact]
    public void NoPictureIsEmptyOrCutOff()
    {
        // Filled from several threads at once, therefore no plain list; the message sorts it, as
        // the order of arrival differs from run to run.
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(Gallery.Families.SelectMany(static f => f.Paths).Distinct(), path =>
        {
            // Leaves only this path, not the loop, since the body is a lambda.
            if (Filling.Any(path.StartsWith))
                return;
            if (Gallery.Find(path) is not { } drawing)
            {
                faults.Add($"{path}: nobody draws it");
                return;
            }
            // Larger bounds show what would be cut off.
            var bounds = drawing.Bounds;
            // The longer side becomes 100 pixels, whatever the size of the drawing, so the limits
            // below mean the same for each. Bounds of 2 by 1 get a margin of 0.2 and a density of
            // 50, which makes an image of 120 by 70.
            float margin = Math.Max(bounds.Width, bounds.Height) * 0.1f,
                density = 100 / Math.Max(bounds.Width, bounds.Height);
            var (image, anchor) = new Drawing(SKRect.Inflate(bounds, margin, margin), drawing.Draw).Paint(density);
            using var pixels = SKBitmap.FromImage(image);
            image.Dispose();
            // The true bounds in pixels, counted from the drawing's zero. One pixel more on each
            // side forgives edges that are smoothed across the border.
            var room = new SKRect(bounds.Left * density, bounds.Top * density, bounds.Right * density, bounds.Bottom * density);
            room.Inflate(1, 1);
            int inside = 0,
                outside = 0;
            for (int y = 0; y < pixels.Height; y++)
            for (int x = 0; x < pixels.Width; x++)
                if (pixels.GetPixel(x, y).Alpha > 100)
                    if (room.Contains(x + 0.5f - anchor.X, y + 0.5f - anchor.Y))
                        inside++;
                    else
                        outside++;
            if (inside < 12)
                faults.Add($"{path}: empty");
            if (outside > 0)
                faults.Add($"{path}: {outside} pixels are cut off");
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults.Order()));
    }

    /// <summary>Also when each has grown as far as it can.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void WhatServesAMarketStandsInNothingElse(int market)
    {
        // The lorry has no service but needs its place as well, so it is added by name.
        var things = Gallery
            .PlaceOf(market, Season.Summer)
            .Things.FindAll(static t => Gallery.ServiceOf(t) != Service.None || t.Name == "lorry")
            .ConvertAll(static t => (t.Name, Room: SKRect.Create(t.X, t.Y, t.W, t.D)));
        // Each is compared only with those after it, so a pair is reported once and nothing meets
        // itself. Rooms that merely touch don't intersect.
        var faults =
            from a in things
            from b in things.Skip(things.IndexOf(a) + 1)
            where a.Room.IntersectsWith(b.Room)
            select $"{a} and {b}";
        Assert.Equal("", string.Join('\n', faults));
    }

    /// <summary>They are painted apart, so that a shelf is drawn once for all that can lie in it.</summary>
    [Fact]
    public void GoodsOverAnEmptyShelfLookLikeAFullOne()
    {
        // Shared by the drawing and its contour. The pictures are laid over each other from their
        // upper left corner, so they only match if the gallery uses the same bounds.
        var room = Shelves.Bounds(ProductGroup.DAIRY, 2);
        // The expected picture: shelf and goods drawn in one go, with one contour around both.
        var full = new Drawing(room, g =>
            g.Contour(
                Pen.CONTOUR_WIDTH,
                Pen.CONTOUR_ALPHA,
                () => Shelves.Draw(g, ProductGroup.DAIRY, 2, 3, false, 1, 1, Products.Groups[ProductGroup.DAIRY].Items[0]),
                room
            )
        );
        using var wanted = SKBitmap.FromImage(full.Paint(100).Image);
        using var seen = SKBitmap.FromImage(Gallery.Find($"Textures/Elements/Shelf_g{(int)ProductGroup.DAIRY}_m2_l1")!.Paint(100).Image);
        var goods = Gallery.Find($"Textures/Products/Group_{(int)ProductGroup.DAIRY}/1/Product_g{(int)ProductGroup.DAIRY}_m2_l1_x3_s1_1")!;
        // The canvas draws right into the bitmap, so from here on it shows the empty shelf with
        // the goods on top.
        using (var canvas = new SKCanvas(seen))
            canvas.DrawImage(goods.Paint(100).Image, 0, 0, SKSamplingOptions.Default);
        int different = 0,
            covered = 0;
        for (int y = 0; y < wanted.Height; y++)
        for (int x = 0; x < wanted.Width; x++)
        {
            var (a, b) = (wanted.GetPixel(x, y), seen.GetPixel(x, y));
            if (a.Alpha > 0)
                covered++;
            // Two layers blend a little differently from one at smoothed edges. A pixel counts
            // only if its four channels differ by more than 24 together, and fewer than one in 200
            // of the covered pixels may do so.
            if (Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) + Math.Abs(a.Alpha - b.Alpha) > 24)
                different++;
        }
        Assert.True(different < covered / 200, $"{different} of {covered} pixels differ");
    }

    /// <summary>Names that screens and events put together from numbers.</summary>
    [Theory]
    [InlineData("UI/ui_icon_currency_", "0 1 2 3 4 5 6 7 10 11 101 102 103 200 201 202 203 204 301 302 303 304")]
    [InlineData("UI/ui_icon_pricing_", "0 1 2 3 4 5 6 7")]
    [InlineData("UI/ui_icon_cash_", "0 1 2 11")]
    [InlineData(
        "UI/ui_icon_",
        "present_1 present_2 present_3 age_group_0 age_group_1 age_group_2 male female tidiness swiftness freshness "
            + "decoration trophy keys cardbox onhold success failed tobola_tickets inventory_toggle_1 inventory_toggle_2 inventory_toggle_3"
    )]
    [InlineData("UI/ui_icon_dialog_", "exclamation question quest pemby_sad baking friends present trade stars")]
    [InlineData("UI/ui_icon_header_", "match3 quiz wastepress")]
    [InlineData("UI/ui_icon_special_event_", "1 2 3 4_1 4_2 4_3 5_1 5_2 5_3 5_4 5_5 5_6 5_7 5_8 5_9 5_10 7 8")]
    [InlineData(
        "UI/ui_icon_indicator_",
        "new cash_up_1 cash_up_2 cash_up_3 bake_up_1 bake_up_2 bake_up_3 bake_up_4 fill_up compact_up "
            + "add_to_cart clean_up success failed emoticon emoticon_positive emoticon_negative emoticon_decor emoticon_disgust "
            + "emoticon_rubbish emoticon_cart emoticon_way_blocked emoticon_fresh_product emoticon_impulsive_buy emoticon_shopping_assist"
    )]
    [InlineData(
        "UI/ui_btn_",
        "action_apply action_construction_mode action_refresh action_donate action_sell action_order action_upgrade "
            + "action_empty action_cash_up action_clean_up action_fill_up action_bake_up action_compact_up action_product_group_1 "
            + "action_product_group_16 cloud_save_download cloud_save_upload"
    )]
    [InlineData("UI/ui_staffmanager_task_", "cash cleaning fill_up baking wastepress")]
    [InlineData("UI/ui_avatar_", "0 1 2 3 4 5 6 7 8 9 10 11 12 13 14 15")]
    [InlineData("UI/ui_customer_group_", "female_1 male_1 female_14 male_14")]
    [InlineData("UI/Flags/ui_flag_", "pemby nie")]
    [InlineData(
        "Events/",
        "Treasure_1 Treasure_4 Swipe_flake_2 Swipe_leaf_4 Swipe_confetti_7 Swipe_bg_flake Swipe_bg_leaves " + "Swipe_bg_konfetti"
    )]
    [InlineData("Events/Tombola_", "Sign wheel pointer stand ticket")]
    [InlineData(
        "Games/",
        "Match3_bomb Match3_prism Match3_gem_1 Match3_gem_5 Bale_DB3737_apple Bale_FFE300_tape Press Press_machine Slot_machine Slot_lever Quiz_versus"
    )]
    [InlineData("Map/", "marker marker_store marker_group")]
    [InlineData("Elements/", "CartStack_m2_l1_x3 CartStack_m5_l2_x2 CartStack_m3_l1_p0 CartStack_m4_l1_x2_p2")]
    [InlineData("Baking/Baking_", "oven_door_closed oven_door_opened oven_lamp_0 oven_lamp_3 control_1 control_3")]
    [InlineData("Products/Group_3/4/", "Product_g3_i4_v3 Icon_g3_i4_v3")]
    public void EveryNumberedNameIsDrawn(string start, string ends) =>
        Assert.Equal([], ends.Split(' ').Where(end => Gallery.Find($"Textures/{start}{end}") == null));

    /// <summary>A file takes the drawing's place and room, whatever the letters' case; nothing outside the folder can be reached.</summary>
    [Fact]
    public void FilesReplaceDrawings()
    {
        string folder = Directory.CreateTempSubdirectory().FullName,
            icons = Path.Combine(folder, "Textures", "UI");
        try
        {
            Directory.CreateDirectory(icons);
            // A drawing of that name exists, so this file replaces it. It is twice as wide as
            // high, which shows below whether it keeps its shape.
            File.WriteAllText(
                Path.Combine(icons, "ui_icon_trophy.svg"),
                """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20"><rect width="40" height="20" fill="#0000ff"/></svg>"""
            );
            // No drawing has this name: a file can also add a picture.
            using (var image = SKImage.Create(new(8, 8)))
            using (var data = image.Encode(SKEncodedImageFormat.Png, 100))
                File.WriteAllBytes(Path.Combine(icons, "ui_new.png"), data.ToArray());
            // Text under a picture's name can't be read as one, so the drawing has to stay in use.
            File.WriteAllText(Path.Combine(icons, "ui_icon_male.png"), "no picture");
            // Lies beside "Textures", where only a path with ".." would lead.
            File.WriteAllText(Path.Combine(folder, "outside.png"), "not for the game");

            using var host = new Host(new());
            var pictures = new DrawnPictures(folder);
            var trophy = pictures.Find("textures/ui/UI_ICON_TROPHY")!;
            using (var raster = trophy.Draw(20))
            {
                using var pixels = SKBitmap.FromImage(raster.Image);
                Assert.Equal(new SKColor(0, 0, 255), pixels.GetPixel((int)raster.Anchor.X, (int)raster.Anchor.Y));
                // Clear 8 pixels above the anchor while the anchor itself is blue: the wide
                // picture is fitted into the room and not stretched over its height.
                Assert.Equal(0, pixels.GetPixel((int)raster.Anchor.X, (int)raster.Anchor.Y - 8).Alpha);
            }
            // Pictures from files are not lasting and drawn ones are, which is how the unreadable
            // file below is seen to have fallen back to its drawing.
            Assert.False(trophy.IsLasting);
            // 8 by 8 pixels become 1 by 1 unit, as there is no drawing to take a size from.
            Assert.Equal(new System.Numerics.Vector2(1), pictures.Find("Textures/UI/ui_new")!.Size);
            Assert.True(pictures.Find("Textures/UI/ui_icon_male")!.IsLasting);
            Assert.Null(pictures.Find("Textures/../outside"));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Also those that an earlier run has kept on the disk are drawn anew.</summary>
    [Fact]
    public void LawnsTakeTheColourThatTheContentGivesTheSeason()
    {
        using var host = new Host(new());
        // Taken before the colour changes, to compare with both during and after.
        string usual = new DrawnPictures().Version;
        try
        {
            // A blue that no usual lawn would have, so the pixel in the middle can't match by
            // chance.
            Seasons.Sow(Season.Fall, "6EA8CC");
            // The version has to follow the colour, or pictures kept under the old one would go on
            // being used.
            Assert.NotEqual(usual, new DrawnPictures().Version);
            var (image, _) = Gallery.Find(Gallery.GroundOf(1, Season.Fall, 40, 40))!.Paint(4);
            using var pixels = SKBitmap.FromImage(image);
            Assert.Equal(SKColor.Parse("6EA8CC"), pixels.GetPixel(image.Width / 2, image.Height / 2));
        }
        finally
        {
            // The colours outlive this test. Without this, even after a failure, later tests would
            // paint blue lawns; the last check shows that the usual ones are back.
            SeasonManager.SowLawns();
        }
        Assert.Equal(usual, new DrawnPictures().Version);
    }
}
