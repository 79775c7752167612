namespace Varoland;

/// <summary>One line that tells which build this is. Who develops reads more of it, for reports of faults.</summary>
public sealed class UIVersionPanel : UIComponent
{
    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var (language, version) = (TheLanguage, typeof(UIVersionPanel).Assembly.GetName().Version);
        Below<Text>(inactive: true)!.Value = !GameManager.DEBUG_CONSOLE
            ? LanguageManager.GetString("ui_main_menu_more_version", version?.ToString(3) ?? "")
            : $"Build v{version?.ToString(3)} [{(GameManager.DEBUG_BUILD ? "Debug" : "Live")}] {language.Language} "
                + $"({language.CountryCode}) - {Device.System}";
    }
}
