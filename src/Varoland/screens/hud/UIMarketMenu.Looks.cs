/*
 * Builds the scene tree of the market menu and fills the fields of a new UIMarketMenu on the way,
 * as Out hands each finished part to its field. Nothing reacts to a press yet: UIMarketMenu.Init
 * wires the buttons later and relies on beside, close, scan and slot being set here.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMarketMenu
{
    [Template("Prefabs/UI/UIMarketMenu")]
    static SceneObject Looks()
    {
        var menu = new UIMarketMenu();
        var cards = Filling("Cards", new Row { Spacing = 28, Align = TextAlign.Center | TextAlign.Middle })
            .Fill(14, 71, 14, 14)
            .Add(
                Way("Scan", "scan", "ui_market_menu_btn_scan", Sky).Out(out menu.scan).Out(out menu.scanPicture),
                Way("Slot", "slots", "ui_market_menu_btn_game", Sun).Out(out menu.slot).Out(out menu.slotPicture).Out(out menu.slotWords)
            );
        // Without this switch menu.code stays null, and Init leaves its wiring out. The third card
        // needs 256 more and a gap of 28, so the panel grows from 640 to 924; either way 100
        // remain beside the cards.
        bool hasCodes = TheGame.UseGlimmarkMarket;
        if (hasCodes)
        {
            cards.Add(Way("Code", "gift", "ui_market_menu_btn_code", Rose).Out(out Button code));
            menu.code = code;
        }
        var panel = Panel(
                "Panel",
                hasCodes ? 924 : 640,
                455,
                Coral,
                50,
                Amount("Coins", "coin", 149).Pin(0.5f, 1, 0, -20).Out(out menu.coins),
                cards
            )
            .Add(
                Rect("Title", 0, 0, Edged("ui_market_menu_header", 30, Coral)).Top(44, 64, 10),
                SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f).Out(out menu.close)
            );
        return Filling("UIMarketMenu", menu)
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp(), new Magnified { Panel = panel.Rect })
                    .Add(Dusk().Out(out menu.beside), panel)
            );
    }

    /// <summary>
    /// The size stands here twice, for the button and for its LayoutElement, and the panel widths
    /// above reckon with it.
    /// </summary>
    static SceneObject Way(string name, string icon, string key, Color color) =>
        Pressable(
                name,
                256,
                270,
                color,
                Filling("Face")
                    .Add(Icon("Picture", IconOf(icon), 164).At(0, 28), Rect("Words", 235, 57, Edged(key, 24, color)).Pin(0.5f, 0, 0, 15.5f))
            )
            .With(new LayoutElement { Width = 256, Height = 270 });
}
