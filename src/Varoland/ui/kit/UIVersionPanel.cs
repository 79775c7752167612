namespace Varoland;

/// <summary>One line that tells which build this is and where it runs, for reports of faults.</summary>
public sealed class UIVersionPanel : UIComponent
{
    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var language = TheLanguage;
        // Some systems go on with when their core was built.
        string system = Device.System.Split(':')[0];
        Below<Text>(inactive: true)!.Value =
            $"Build v{Game.Version} [{(GameManager.DEBUG_BUILD ? "Debug" : "Live")}] {language.Language} "
            + $"({language.CountryCode}) - {system}";
    }
}
