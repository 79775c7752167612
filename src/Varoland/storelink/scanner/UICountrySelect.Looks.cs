/*
 * Builds the country dialog with its list, title, close sign and accept button. Out stores the
 * pieces in the fields of select, where Init and CreateItems pick them up.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UICountrySelect
{
    [Template("Prefabs/UI/UICountrySelect")]
    static SceneObject Looks()
    {
        var select = new UICountrySelect();
        // Only one row is built here: CreateItems gives it to the first country and copies it for
        // the others.
        var countries = List("Countries", 7, SceneObject.Of(LanguageItem.Country).Out(out select.first)).Out(out select.view);
        var panel = Panel("Panel", 441, 661, Teal, 54, countries.Fill(14, 11.5f, 10, 91))
            .Add(
                Rect("Title", 0, 0, Edged("ui_country_description", 28, Teal)).Top(47, 64, 8.5f),
                SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f).Out(out select.close),
                Wide("Accept", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 28).Out(out select.accept)
            );
        return Filling("UICountrySelect", select)
            .Add(Filling("Content", new CanvasGroup(), PopsUp(), new Magnified { Panel = panel.Rect }).Add(panel));
    }
}
