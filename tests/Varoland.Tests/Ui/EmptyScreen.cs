namespace Varoland.Tests;

/// <summary>The game's interface with no view yet, for tests of dialogs and views.</summary>
public abstract class EmptyScreen : SmallHost
{
    protected EmptyScreen()
    {
        host.Templates.AddFrom(typeof(Game).Assembly);
        foreach (string weight in new[] { "Bold", "ExtraBold", "Black" })
            host.Fonts.Add(weight, Path.Combine(ContentReader.Folder, "fonts", $"MPlusRounded1c-{weight}.ttf"), bold: "Black");
        Make("UI")
            .Add(Kit.Screen(Building.Filling("UILock")), new SceneObject("CanvasWorld").With(new Canvas { InWorld = true }))
            .With(new UI());
        host.Run(0.1);
    }
}
