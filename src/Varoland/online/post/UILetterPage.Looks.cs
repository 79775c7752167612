/*
 * Lays out a page of letters with its buttons and a refresh sign on top, and below them the layers
 * that layouts switches between, in the order of the LAYOUT_ numbers.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UILetterPage
{
    /// <summary>
    /// Also the top inset of the layers, so they begin where the header ends.
    /// </summary>
    const float HEADER_HEIGHT = 80;

    /// <summary>A page of letters below its buttons.</summary>
    protected SceneObject Looks(SceneObject empty, params ReadOnlySpan<SceneObject> buttons) =>
        UISocialMenu.Page(
            this,
            Rect("Header", 0, 0, new EqualLetters())
                .Top(HEADER_HEIGHT, 20)
                .Add(buttons)
                .Add(SignButton("Refresh", "turn", 50, Sky).Pin(1, 0.5f).Out(out refresh))
                .Out(out header),
            Filling("Layouts", layouts)
                .Fill(14, HEADER_HEIGHT, 8.5f, 10)
                .Add(empty, UISignInFirst.Looks(), UIRowList.Looks("Letters", list), UIAnswer.Looks().Out(out answer))
        );
}
