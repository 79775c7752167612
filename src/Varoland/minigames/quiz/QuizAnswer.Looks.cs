/*
 * Builds the answer's button and hands its parts to the QuizAnswer, whose Show later swaps style,
 * outline and sign by state.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class QuizAnswer
{
    /// <summary>In the order of the states.</summary>
    static readonly Color[] Colors = [UIQuizGame.Frame, Green, Close];

    /// <summary>
    /// Colors has to stand above Styles and Edges, since static fields are initialised in the order
    /// they are written and both are computed from it.
    /// </summary>
    static readonly ShapeStyle[] Styles = [.. Colors.Select(static c => ButtonStyle(c, 21))];
    static readonly Color[] Edges = [.. Colors.Select(static c => Deep(c, 0.55f))];

    public static SceneObject Looks(float width, float height)
    {
        var answer = new QuizAnswer { words = Title("", 23, Edges[0]) };
        var face = Filling("Face")
            .Add(Filling("Words", answer.words).Fill(50, 5.5f, 50, 10), Icon("Sign", null, 41).Pin(1, 0.5f, -14, 2).Out(out answer.sign));
        return Pressable("Answer", width, height, Colors[0], face)
            .With(answer.veil = new(), answer)
            .Out(out answer.button)
            .Out(out answer.look);
    }
}
