namespace Varoland;

/// <summary>Developers choose one of three markets here.</summary>
public sealed partial class Home : Component
{
    const int MARKETS = 3;

    readonly List<Button> buttons = [];

    protected override void Created()
    {
        foreach (var (id, button) in buttons.Index())
            button.Clicked += () => OnClick(id);
        TheHelp.Load(false);
        TheAchievables.Load(false);
    }

    static void OnClick(int id)
    {
        TheGame.CommitCurrentMarket(id);
        Scenes.Load(Scene.MARKET, autoHide: false, noSave: false);
    }
}
