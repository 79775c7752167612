namespace Varoland;

/// <summary>One line that tells which build this is, for reports of faults.</summary>
public sealed class UIVersionPanel : UIComponent
{
    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var (language, version) = (LanguageManager.GetInstance(), typeof(UIVersionPanel).Assembly.GetName().Version);
        Below<Text>(inactive: true)!.Value =
            $"Build v{version?.ToString(3)} [{(GameManager.DEBUG_BUILD ? "Debug" : "Live")}] {language.Language} "
            + $"({language.CountryCode}) - {Device.System}";
    }
}
