namespace Varoland;

/// <summary>A furnished market of each level on a good day, to be opened alone: --show Demo/Market_3, or Demo/Market_3_winter.</summary>
static class DemoMarkets
{
    const string PATH = "Demo/Market_";

    public static Func<SceneObject>? Family(string path)
    {
        if (!path.StartsWith(PATH, StringComparison.OrdinalIgnoreCase))
            return null;
        var season = SeasonTag.SUMMER;
        return
            path[PATH.Length..].Split('_') is [[>= '1' and <= '5' and var level], .. var rest]
            && (rest is [] || (rest is [var name] && Enum.TryParse(name, ignoreCase: true, out season)))
            ? Build
            : null;

        SceneObject Build()
        {
            SeasonManager.SetCurrentSeason(season);
            return Open(level - '0').With(new Visitors());
        }
    }

    public static SceneObject Open(int level) =>
        new SceneObject("Demo").Add(new SceneObject("Market").With(new Market { Preset = DemoMarket.Create(level) }), CameraRig.Build());

    /// <summary>Lets customers in without a first step that asks for them.</summary>
    sealed class Visitors : Component
    {
        const int CROWDS = 3;

        protected override void Started() => StartRoutine(Open());

        static IEnumerator<Wait> Open()
        {
            while (TheGame.Market is not { IsLoaded: true })
                yield return Wait.Frame;
            yield return Wait.Seconds(0.5f);
            Tutorial.Skip();
            for (int i = 0; i < CROWDS; i++)
                ThePeople.Controller.WarmUpCustomers();
        }
    }
}
