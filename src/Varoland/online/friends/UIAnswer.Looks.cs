/*
 * Builds ring, failure and retry button. The component joins last, when its three fields are
 * filled, because Created already uses them all.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIAnswer
{
    public static SceneObject Looks()
    {
        var answer = new UIAnswer();
        return Filling("Answer")
            .Add(
                Loading().Out(out answer.waiting),
                Filling("Failure")
                    .Add(Failure(), SignButton("Retry", "turn", 60, Green).At(0, -135).Out(out answer.retry))
                    .Out(out answer.failure)
            )
            .With(answer);
    }
}
