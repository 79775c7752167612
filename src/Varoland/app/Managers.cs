namespace Varoland;

/// <summary>The managers that much of the game asks, by names that nothing else has. The others are reached with their `GetInstance`.</summary>
public static class Managers
{
    public static GameManager TheGame => GameManager.GetInstance();

    /// <summary>The interface of the loaded scene, if it has one.</summary>
    public static UI? TheUI => UI.GetInstance();
    public static DialogManager TheDialogs => DialogManager.GetInstance();
    public static ElementManager TheFloor => ElementManager.GetInstance();
    public static ActorManager ThePeople => ActorManager.GetInstance();
    public static EntityLoader TheLists => EntityLoader.GetInstance();
    public static AchievableManager TheAchievables => AchievableManager.GetInstance();
    public static HelpManager TheHelp => HelpManager.GetInstance();
    public static PlayerManager ThePlayer => PlayerManager.GetInstance();
    public static InboxManager TheInbox => InboxManager.GetInstance();
    public static LanguageManager TheLanguage => LanguageManager.GetInstance();
    public static SoundManager TheSounds => SoundManager.GetInstance();
    public static Options TheOptions => Options.GetInstance();
}
