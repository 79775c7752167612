/*
 * Builds the object trees of the scanner: the scene with its background and controller, and a
 * template each for the product pager, the camera, the promotion code and the choice of a country.
 * The methods only put parts together and leave texts, flags and product pictures that depend on
 * the moment empty; the components they attach, such as UIProductPager and UIBarcode, are there
 * for the behaviour. Two small components move things in each frame: LargestInMiddle scales the
 * cards of the pager, and Sweep moves the scanning line. What is added later lies on top, so the
 * order of the children matters.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The scanner: products to choose from, the camera, and the choice of a country.</summary>
static class ScannerTemplates
{
    /// <summary>
    /// Shared by the cards of the pager and the wanted product beside the camera, so that both look
    /// alike. The height of the pager and the scaling in LargestInMiddle follow from these as well.
    /// </summary>
    const float CardWidth = 284;
    const float CardHeight = 361;

    [Scene("BarcodeGame")]
    static void Build()
    {
        // May be null. The image is then clear instead of white, and the coloured ground shows
        // under the dusk.
        var market = SceneLoader.GetInstance().MarktScreenShot;
        Interface(
            Ground("Ground", Color.Parse("8BD3EE"), Teal),
            Filling(
                "Market",
                new Image
                {
                    Picture = market,
                    IsPointerTarget = false,
                    Color = market == null ? Color.Clear : Color.White,
                }
            ),
            Filling(
                "Dusk",
                new Shape
                {
                    Style = new() { Fill = Color.Parse("3A2352").WithAlpha(0.5f) },
                    IsPointerTarget = false,
                }
            )
        );
        new SceneObject("Scanner").Add<UIScanController>();
    }

    /// <summary>
    /// Null if the host has no pictures; the callers hand that on as it is.
    /// </summary>
    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Scanner/" + name);

    // ---- products ----

    [Template("Prefabs/UI/UIProductPager")]
    static SceneObject Pager()
    {
        // Starts without a size and is fitted to its cards. The spacing of 31 is written again in
        // LargestInMiddle, and the two must change together.
        var row = Rect(
                "Row",
                0,
                0,
                new Row { Spacing = 31, Align = TextAlign.Left | TextAlign.Middle },
                new SizeFitter { Width = true, Height = true }
            )
            .Add(SceneObject.Of(Product));
        // This one object is both added below the pager, which clips it, and named as the content
        // of its ScrollView. Without the first it wouldn't be in the tree, without the second
        // there would be nothing to scroll.
        var pages = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        var title = Edged("ui_product_pager_header", 44, Teal);
        var description = Title("", 23, Deep(Teal, 0.55f));
        return Filling("UIProductPager", new UIProductPager())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Rect("Header", 640, 60, title).Pin(0.5f, 1, 0, -46),
                        Rect("Description", 640, 33, description).Pin(0.5f, 1, 0, -105),
                        Rect(
                                "Pager",
                                0,
                                CardHeight + 50,
                                new Shape { Style = new() { Fill = Color.Clear } },
                                new Clip(),
                                new ScrollView
                                {
                                    Content = pages.Rect,
                                    Horizontal = true,
                                    Vertical = false,
                                },
                                new SnappingScrollbar(),
                                new LargestInMiddle()
                            )
                            .Top(CardHeight + 50, 0, 155)
                            .Add(pages),
                        CountryButton().Pin(0, 1, 20, -20),
                        Amount("Coins", "coin", 135).Pin(0, 1, 139, -33),
                        GameTemplates.Help(60).Pin(1, 1, -92, -20),
                        SignButton("Close", "close", 60, Close).Pin(1, 1, -20, -20),
                        ConditionalButton("Bonus", 441, 71).Pin(0.5f, 0, 0, 50)
                    )
            );
    }

    /// <summary>
    /// The flag has no picture yet, since it depends on the chosen country.
    /// </summary>
    static SceneObject CountryButton() =>
        Pressable("country_button", 92, 65, Color.Parse("FFF3DE"), Filling("Face").Add(Icon("Flag", null, 60).At(0, 2)));

    static SceneObject Product()
    {
        var name = Label("", 23, Ink);
        // The size is given twice: to the card itself, and to its LayoutElement for the row that
        // arranges it. The success sign lies at the same spot as the footer and is added after it,
        // so it covers the footer when both are shown.
        return Rect(
                "Product",
                CardWidth,
                CardHeight,
                new Image { Picture = Art("page") },
                new CanvasGroup(),
                new Button(),
                new UIProductButton(),
                new LayoutElement { Width = CardWidth, Height = CardHeight }
            )
            .Add(
                Icon("Icon_Product", null, 192).At(0, 48),
                Rect("Product_Name", 235, 37, name).At(0, -91),
                Rect(
                        "Icon_Footer",
                        171,
                        46,
                        new Image
                        {
                            Picture = Art("footer"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, -138),
                Icon("Icon_Success", Art("success"), 65).At(0, -138),
                Icon("Icon_FairBio", Art("fair"), 68).Pin(1, 1, -5.5f, -5.5f)
            );
    }

    /// <summary>The product that can be chosen stands out.</summary>
    sealed class LargestInMiddle : Component
    {
        const float Smallest = 0.82f;

        protected override void EachFrame()
        {
            // The component sits on the pager and not on the moving content, so this middle stays
            // put while the cards pass it.
            var middle = Object.Rect!.World.Center.X;
            // The distance from one card to the next, 284 + 31 = 315 units, turned into pixels to
            // match the world positions below.
            float reach = (CardWidth + 31) * Host.Canvases.PixelsPerUnit;
            foreach (var page in AllBelow<UIProductButton>())
            {
                // Capped at 1, so the neighbours and all beyond them have the smallest size. A
                // card halfway to the next place has 0.5 here and a size of 0.91.
                float away = Math.Min(1, MathF.Abs(page.Object.Rect!.World.Center.X - middle) / reach);
                float size = float.Lerp(1, Smallest, away);
                // Leaves a card alone while it hardly changes, so a resting pager sets no scales.
                // Comparing X is enough, as X and Y are set to the same value.
                if (MathF.Abs(page.Object.LocalScale.X - size) > 0.002f)
                    page.Object.LocalScale = new(size, size, 1);
            }
        }
    }

    // ---- the camera ----

    [Template("Prefabs/UI/UIBarcode")]
    static SceneObject Camera()
    {
        const float Width = 697,
            Height = 441;
        var instruction = Edged("ui_barcode_instruction", 26, Teal);
        var scanning = Filling("Scanning")
            .Add(
                Icon("Frame", Art("frame"), 455),
                Rect("Line", 427, 54, new Image { Picture = Art("line"), IsPointerTarget = false }, new Sweep())
            );
        // LiveImage and BarcodeCamIos must share one object, because the reader looks for the
        // image on its own. Mirroring concerns only what is shown: the reader gets the camera's
        // pixels as they are. The live picture comes first, so that the scanning frame and the
        // notice lie over it.
        var view = Rect(
                "Camera",
                Width,
                Height,
                new Shape
                {
                    Style = new()
                    {
                        Radius = 28,
                        Fill = Color.Parse("4A3158"),
                        FillBottom = Color.Parse("2E1F3C"),
                    },
                    IsPointerTarget = false,
                },
                new Clip { Radius = 28 }
            )
            .Add(
                Filling("Picture", new LiveImage { IsMirrored = true, IsPointerTarget = false }, new BarcodeCamIos()),
                scanning,
                NoCamera()
            );
        // The view stands right of the middle to make room for the wanted product: its left edge
        // is at 149 - 348.5 = -199.5, and the card ends at -398 + 142 = -256, which leaves a gap
        // of 56.5.
        return Filling("UIBarcode", new UIBarcode())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        view.At(149, 14),
                        Rect("Instruction", Width, 43, instruction).At(149, -246),
                        Wanted().At(-398, 14),
                        WordButton("Sheet", "ui_barcode_button_sheet", CardWidth, 60, Sky).At(-398, -220),
                        SignButton("Close", "close", 60, Close).Pin(1, 1, -20, -20)
                    )
            );
    }

    /// <summary>
    /// Picture and name have the same places as on a card of the pager, but there is no button, and
    /// the card takes no pointer.
    /// </summary>
    static SceneObject Wanted() =>
        Rect("Wanted", CardWidth, CardHeight, new Image { Picture = Art("page"), IsPointerTarget = false })
            .Add(
                Icon("icon", null, 192).At(0, 48),
                Rect("ProductName", 235, 40, Label("", 23, Ink)).At(0, -91),
                Rect("Find", 235, 50, Words("ui_barcode_find_product", 18, InkSoft)).At(0, -137)
            );

    static SceneObject NoCamera()
    {
        var words = Words("dialog_barcode_no_camera_message", 23, Color.White);
        // The padding keeps the words off the rounded edge of the view. They have no size of their
        // own, so the LayoutElement gives the column their height.
        return Filling(
                "Info",
                new Column
                {
                    Spacing = 14,
                    Stretch = true,
                    Padding = new(64),
                    Align = TextAlign.Center | TextAlign.Middle,
                }
            )
            .Add(Icon("Picture", IconOf("scan"), 121), Rect("Words", 0, 0, words, new LayoutElement { Height = 107 }));
    }

    /// <summary>Runs up and down between the corners.</summary>
    sealed class Sweep : Component
    {
        /// <summary>
        /// Taken from the clock and not added up, so the frame rate doesn't matter. The line goes
        /// 121 units up and down from the middle, and one full round takes 2π / 2.2, about 2.9
        /// seconds.
        /// </summary>
        protected override void EachFrame() => Object.Rect!.AnchoredPosition = new(0, 121 * MathF.Sin((float)Time.RealNow * 2.2f));
    }

    // ---- promotions ----

    [Template("Prefabs/UI/UIGlimmarkPanel")]
    static SceneObject Promotion()
    {
        const int Digits = 7;
        var panel = Panel(
            "Panel",
            398,
            555,
            Rose,
            50,
            Field("Code", "", 327, InputContent.Integer, Digits).Pin(0.5f, 1, 0, -21),
            Rect("Hint", 0, 0, Words("help_glimmark", 18, InkSoft)).Top(78, 28, 77),
            Keypad("Keys").Pin(0.5f, 0, 0, 24)
        );
        // The dusk is added before the panel, or it would darken that too. The close button
        // belongs to the panel and stays at its corner.
        return Filling("UIGlimmarkPanel", new UIGlimmarkPanel())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(Dusk(0.4f), panel.Add(SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f)))
            );
    }

    // ---- the country ----

    [Template("Prefabs/UI/UICountrySelect")]
    static SceneObject Country()
    {
        var list = List("Countries", 7);
        // The rows belong in the list's inner Content, not in the list itself. The list must have
        // a child of that name, or this fails.
        list.Find("Content")!.Add(SceneObject.Of(LanguageTemplates.Country));
        // The 91 units left free by the list keep it clear of the Accept button, which stands 28
        // above the lower edge of the panel.
        return Filling("UICountrySelect", new UICountrySelect())
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp())
                    .Add(
                        Panel("Panel", 441, 661, Teal, 54, list.Fill(14, 11.5f, 10, 91))
                            .Add(
                                Rect("Title", 0, 0, Edged("ui_country_description", 28, Teal)).Top(47, 64, 8.5f),
                                SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f),
                                Wide("Accept", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 28)
                            )
                    )
            );
    }
}
