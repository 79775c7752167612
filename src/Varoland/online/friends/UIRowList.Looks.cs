using static Engine.Building;

namespace Varoland;

partial class UIRowList
{
    /// <summary>Fills its place.</summary>
    public static SceneObject Looks(string name, UIRowList list) => Kit.List(name, 10).Out(out list.view).With(list);
}
