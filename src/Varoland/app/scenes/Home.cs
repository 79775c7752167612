namespace Varoland;

/// <summary>Developers choose one of three markets here.</summary>
public sealed class Home : Component
{
    const int BUTTON_MARKET_1 = 0;
    const int BUTTON_MARKET_2 = 1;
    const int BUTTON_MARKET_3 = 2;

    protected override void Created()
    {
        var buttons = Host.Find("UI")?.Below<Canvas>()?.AllBelow<Button>() ?? [];
        buttons[0].Clicked += () => OnClick(BUTTON_MARKET_1);
        buttons[1].Clicked += () => OnClick(BUTTON_MARKET_2);
        buttons[2].Clicked += () => OnClick(BUTTON_MARKET_3);
        HelpManager.GetInstance().Load(false);
        AchievableManager.GetInstance().Load(false);
    }

    static void OnClick(int id)
    {
        GameManager.GetInstance().CommitCurrentMarket(id);
        Scenes.Load(Scene.MARKET, autoHide: false, noSave: false);
    }
}
