namespace Varoland;

/// <summary>Says what there is to do, and what it earns.</summary>
public sealed class UIDialogQuest : UIDialog
{
    public const int BUTTON_POSITIVE = 1;

    public QuestEntity? Quest { get; private set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(Below<Button>(inactive: true)!, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire("Collect", () => OnButtonClick(BUTTON_POSITIVE));
    }

    public void Init(QuestEntity quest, DialogManager.OnDialogClickListener listener)
    {
        Init(listener);
        Quest = quest;
        Object.Find("Name")!.Get<LocalizedText>()!.SetText(quest.GetTitle());
        Object.Find("Message")!.Get<LocalizedText>()!.SetText(quest.GetMessage());
        Object.Find("Picture")!.Get<Image>()!.Picture = quest.GetIcon(true);
        Below<UIReward>(inactive: true)!.SetReward(quest);
    }
}
