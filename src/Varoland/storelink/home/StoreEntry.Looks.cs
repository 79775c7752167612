/*
 * Builds the card that shows one store, 68 high, with an icon at the left and two lines of text
 * beside it. The texts are handed to the same StoreEntry that sits on the card, so its Setup can
 * write them later.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class StoreEntry
{
    public static SceneObject Looks()
    {
        var entry = new StoreEntry();
        return Rect("Store", 0, 68, new Shape { Style = CardStyle }, entry.button, entry, new LayoutElement { Height = 68 })
            .Add(
                Icon("Icon", IconOf("Textures/Map/marker_store"), 53).Pin(0, 0.5f, 10, 1.5f),
                Line("Street", 20, Ink).Fill(70, 8.5f, 11.5f, 33).Out(out entry.street),
                Line("City", 15.5f, InkSoft).Fill(70, 36, 11.5f, 8.5f).Out(out entry.city)
            );
    }

    /// <summary>What is told of a store begins at the left.</summary>
    public static SceneObject Line(string name, float size, Color color)
    {
        // Starts empty: the words come when a row is filled.
        var words = Label("", size, color);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Filling(name, words);
    }
}
