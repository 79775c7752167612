using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class LanguageItem
{
    /// <summary>A line of a list.</summary>
    public static SceneObject Country()
    {
        var name = Words("", 21, Ink);
        name.Align = TextAlign.Left | TextAlign.Middle;
        var item = new LanguageItem { label = name };
        return item.Card(0, 65)
            .With(new LayoutElement { Height = 65 })
            .Add(Icon("Flag", null, 60).Pin(0, 0.5f, 17, 1.5f).Out(out item.flag), Filling("Name", name).Fill(95, 3, 17, 5.5f));
    }

    public static SceneObject Flag()
    {
        var item = new LanguageItem();
        return item.Card(91, 74).Add(Icon("Flag", null, 65).At(0, 2).Out(out item.flag));
    }

    /// <summary>A button with the flag of the player's country, which leads to the others.</summary>
    public static SceneObject Choose(string name) =>
        Pressable(name, 92, 65, Color.Parse("FFF3DE"), Filling("Face").Add(Icon("Flag", FlagOf(TheLanguage.CountryCode), 60).At(0, 2)));

    SceneObject Card(float width, float height)
    {
        selector = new()
        {
            Style = new()
            {
                Radius = 17,
                Border = 4.5f,
                BorderColor = Green,
                Fill = Green.WithAlpha(0.16f),
            },
            IsPointerTarget = false,
        };
        return Rect("Item", width, height, new Shape { Style = CardStyle }, button = new(), this)
            .Add(Filling("Selector", selector).Fill(0, 0, 0, 3.5f));
    }
}
