using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The scanner: products to choose from, the camera, and the choice of a country.</summary>
static class ScannerTemplates
{
    const float CardWidth = 400;
    const float CardHeight = 508;

    [Scene("BarcodeGame")]
    static void Build()
    {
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

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Scanner/" + name);

    // ---- products ----

    [Template("Prefabs/UI/UIProductPager")]
    static SceneObject Pager()
    {
        var row = Rect(
                "Row",
                0,
                0,
                new Row { Spacing = 44 * Px, Align = TextAlign.Left | TextAlign.Middle },
                new SizeFitter { Width = true, Height = true }
            )
            .Add(SceneObject.Of(Product));
        var pages = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        var title = Edged("ui_product_pager_header", 62, Teal);
        var description = Title("", 32, Deep(Teal, 0.55f));
        return Filling("UIProductPager", new UIProductPager())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Rect("Header", 900 * Px, 84 * Px, title).Pin(0.5f, 1, 0, -64 * Px),
                        Rect("Description", 900 * Px, 46 * Px, description).Pin(0.5f, 1, 0, -148 * Px),
                        Rect(
                                "Pager",
                                0,
                                (CardHeight + 70) * Px,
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
                            .Top((CardHeight + 70) * Px, 0, 218 * Px)
                            .Add(pages),
                        CountryButton().Pin(0, 1, 28 * Px, -28 * Px),
                        Amount("Coins", "coin", 190).Pin(0, 1, 196 * Px, -46 * Px),
                        GameTemplates.Help(84).Pin(1, 1, -130 * Px, -28 * Px),
                        SignButton("Close", "close", 84, Close).Pin(1, 1, -28 * Px, -28 * Px),
                        ConditionalButton("Bonus", 620, 100).Pin(0.5f, 0, 0, 70 * Px)
                    )
            );
    }

    static SceneObject CountryButton() =>
        Pressable("country_button", 130, 92, Color.Parse("FFF3DE"), Filling("Face").Add(Icon("Flag", null, 84).At(0, 3 * Px)));

    static SceneObject Product()
    {
        var name = Label("", 32, Ink);
        return Rect(
                "Product",
                CardWidth * Px,
                CardHeight * Px,
                new Image { Picture = Art("page") },
                new CanvasGroup(),
                new Button(),
                new UIProductButton(),
                new LayoutElement { Width = CardWidth * Px, Height = CardHeight * Px }
            )
            .Add(
                Icon("Icon_Product", null, 270).At(0, 68 * Px),
                Rect("Product_Name", 330 * Px, 52 * Px, name).At(0, -128 * Px),
                Rect(
                        "Icon_Footer",
                        240 * Px,
                        64 * Px,
                        new Image
                        {
                            Picture = Art("footer"),
                            KeepAspect = true,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, -194 * Px),
                Icon("Icon_Success", Art("success"), 92).At(0, -194 * Px),
                Icon("Icon_FairBio", Art("fair"), 96).Pin(1, 1, -8 * Px, -8 * Px)
            );
    }

    /// <summary>The product that can be chosen stands out.</summary>
    sealed class LargestInMiddle : Component
    {
        const float Smallest = 0.82f;

        protected override void EachFrame()
        {
            var middle = Object.Rect!.World.Center.X;
            float reach = (CardWidth + 44) * Px * Host.Canvases.PixelsPerUnit;
            foreach (var page in AllBelow<UIProductButton>())
            {
                float away = Math.Min(1, MathF.Abs(page.Object.Rect!.World.Center.X - middle) / reach);
                float size = float.Lerp(1, Smallest, away);
                if (MathF.Abs(page.Object.LocalScale.X - size) > 0.002f)
                    page.Object.LocalScale = new(size, size, 1);
            }
        }
    }

    // ---- the camera ----

    [Template("Prefabs/UI/UIBarcode")]
    static SceneObject Camera()
    {
        const float Width = 980,
            Height = 620;
        var instruction = Edged("ui_barcode_instruction", 36, Teal);
        var scanning = Filling("Scanning")
            .Add(
                Icon("Frame", Art("frame"), 640),
                Rect("Line", 600 * Px, 76 * Px, new Image { Picture = Art("line"), IsPointerTarget = false }, new Sweep())
            );
        var view = Rect(
                "Camera",
                Width * Px,
                Height * Px,
                new Shape
                {
                    Style = new()
                    {
                        Radius = 40 * Px,
                        Fill = Color.Parse("4A3158"),
                        FillBottom = Color.Parse("2E1F3C"),
                    },
                    IsPointerTarget = false,
                },
                new Clip { Radius = 40 * Px }
            )
            .Add(
                Filling("Picture", new LiveImage { IsMirrored = true, IsPointerTarget = false }, new BarcodeCamIos()),
                scanning,
                NoCamera()
            );
        return Filling("UIBarcode", new UIBarcode())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        view.At(210 * Px, 20 * Px),
                        Rect("Instruction", Width * Px, 60 * Px, instruction).At(210 * Px, -346 * Px),
                        Wanted().At(-560 * Px, 20 * Px),
                        SignButton("Close", "close", 84, Close).Pin(1, 1, -28 * Px, -28 * Px)
                    )
            );
    }

    static SceneObject Wanted() =>
        Rect("Wanted", CardWidth * Px, CardHeight * Px, new Image { Picture = Art("page"), IsPointerTarget = false })
            .Add(
                Icon("icon", null, 270).At(0, 68 * Px),
                Rect("ProductName", 330 * Px, 56 * Px, Label("", 32, Ink)).At(0, -128 * Px),
                Rect("Find", 330 * Px, 70 * Px, Words("ui_barcode_find_product", 25, InkSoft)).At(0, -192 * Px)
            );

    static SceneObject NoCamera()
    {
        var words = Words("dialog_barcode_no_camera_message", 32, Color.White);
        return Filling(
                "Info",
                new Column
                {
                    Spacing = 20 * Px,
                    Stretch = true,
                    Padding = new(90 * Px),
                    Align = TextAlign.Center | TextAlign.Middle,
                }
            )
            .Add(Icon("Picture", IconOf("scan"), 170), Rect("Words", 0, 0, words, new LayoutElement { Height = 150 * Px }));
    }

    /// <summary>Runs up and down between the corners.</summary>
    sealed class Sweep : Component
    {
        protected override void EachFrame() => Object.Rect!.AnchoredPosition = new(0, 170 * Px * MathF.Sin((float)Time.RealNow * 2.2f));
    }

    // ---- promotions ----

    [Template("Prefabs/UI/UIGlimmarkPanel")]
    static SceneObject Promotion()
    {
        const int Digits = 7;
        var panel = Panel(
            "Panel",
            560,
            780,
            Rose,
            70,
            Field("Code", "", 460, InputContent.Integer, Digits).Pin(0.5f, 1, 0, -30 * Px),
            Rect("Hint", 0, 0, Words("help_glimmark", 25, InkSoft)).Top(110 * Px, 40 * Px, 108 * Px),
            Keypad("Keys").Pin(0.5f, 0, 0, 34 * Px)
        );
        return Filling("UIGlimmarkPanel", new UIGlimmarkPanel())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(Dusk(0.4f), panel.Add(SignButton("Close", "close", 72, Close).Pin(1, 1, -16 * Px, -12 * Px)))
            );
    }

    // ---- the country ----

    [Template("Prefabs/UI/UICountrySelect")]
    static SceneObject Country()
    {
        var list = List("Countries", 10);
        list.Find("Content")!.Add(SceneObject.Of(LanguageTemplates.Country));
        return Filling("UICountrySelect", new UICountrySelect())
            .Add(
                Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp())
                    .Add(
                        Panel("Panel", 620, 930, Teal, 76, list.Fill(20 * Px, 16 * Px, 14 * Px, 128 * Px))
                            .Add(
                                Rect("Title", 0, 0, Edged("ui_country_description", 40, Teal)).Top(66 * Px, 90 * Px, 12 * Px),
                                SignButton("Close", "close", 72, Close).Pin(1, 1, -16 * Px, -12 * Px),
                                DialogTemplates.Wide("Accept", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 40 * Px)
                            )
                    )
            );
    }
}
