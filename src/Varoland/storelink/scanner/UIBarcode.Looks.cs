/*
 * Builds the object tree of the barcode screen and fills the fields that the rest of the class
 * works with. Looks creates the view before anything else, because the camera picture uses the
 * view's own ScannerIos and each Out call stores a finished piece in it. Wanted supplies the card
 * of the searched product, NoCamera the panel that replaces the frame and the moving line when no
 * camera can be used. Both of these lie in the same camera area, and ShowCamera switches between
 * them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIBarcode
{
    [Template("Prefabs/UI/UIBarcode")]
    static SceneObject Looks()
    {
        // The instruction takes the same width and the same x of 170 as the camera, so both stay
        // aligned when this value changes.
        const float width = 697,
            height = 441;
        var view = new UIBarcode();
        var dark = new Shape
        {
            Style = new()
            {
                Radius = 28,
                Fill = Color.Parse("4A3158"),
                FillBottom = Color.Parse("2E1F3C"),
            },
            IsPointerTarget = false,
        };
        // The Clip repeats the radius 28 of the dark shape, so the picture is cut along the same
        // round corners.
        var camera = Rect("Camera", width, height, dark, new Clip { Radius = 28 })
            .Add(
                Filling("Picture", new LiveImage { IsMirrored = true, IsPointerTarget = false }, view.ScannerIos),
                Filling("Scanning")
                    .Add(
                        Icon("Frame", IconOf("Textures/Scanner/frame"), 455),
                        Rect("Line", 427, 54, new Image { Picture = IconOf("Textures/Scanner/line"), IsPointerTarget = false }, new Sweep())
                    )
                    .Out(out view.scanning),
                NoCamera().Out(out view.infoPanel)
            );
        var looks = Filling("UIBarcode", view)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        camera.At(170, 14),
                        Rect("Instruction", width, 43, Edged("ui_barcode_instruction", 26, Teal)).At(170, -246).Out(out view.instruction),
                        view.Wanted().At(-377, 14),
                        WordButton("Sheet", "ui_barcode_button_sheet", UIProductButton.WIDTH, 60, Sky).At(-377, -220).Out(out view.sheet),
                        Rect("SheetOpens", UIProductButton.WIDTH, 50, Edged("ui_barcode_sheet_message", 17, Teal))
                            .At(-377, -280)
                            .Out(out view.sheetOpens),
                        SignButton("Close", "close", 60, Close).Pin(1, 1, -20, -20).Out(out view.close)
                    )
            );
        // Needs sheetOpens, which the tree above has just assigned, so it can't move further up.
        view.HideNotice();
        return looks;
    }

    /// <summary>
    /// Leaves the name and the picture empty but keeps both in fields, since ActivateScanner fills
    /// them for each product.
    /// </summary>
    SceneObject Wanted()
    {
        productName = Label("", 23, Ink);
        return UIProductButton
            .Card("Wanted", false)
            .Add(
                Icon("icon", null, 192).At(0, 48).Out(out product),
                Rect("ProductName", 235, 40, productName).At(0, -91),
                Rect("Find", 235, 50, Words("ui_barcode_find_product", 18, InkSoft)).At(0, -137)
            );
    }

    static SceneObject NoCamera()
    {
        var words = Words("dialog_barcode_no_camera_message", 23, Color.White);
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
        /// The sine keeps the line within 121 units above and below the middle. One round trip
        /// takes 2π / 2.2, about 2.86 on the RealNow clock.
        /// </summary>
        protected override void EachFrame() => Object.Rect!.AnchoredPosition = new(0, 121 * MathF.Sin((float)Time.RealNow * 2.2f));
    }
}
