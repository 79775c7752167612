namespace Varoland;

/// <summary>Says what there is to do, and what it earns.</summary>
public sealed partial class UIDialogQuest : UIDialog
{
    public const int BUTTON_POSITIVE = 1;

    Button beside = null!;
    Button accept = null!;
    LocalizedText title = null!;
    LocalizedText message = null!;
    Image picture = null!;
    UIReward reward = null!;

    public QuestEntity? Quest { get; private set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(accept, () => OnButtonClick(BUTTON_POSITIVE));
    }

    public void Init(QuestEntity quest, DialogManager.OnDialogClickListener listener)
    {
        // It must be read: only its answer closes it, and nobody waits at the till meanwhile.
        Init(listener, cancelable: false, usePassiveMode: true);
        Quest = quest;
        title.SetText(quest.GetTitle());
        message.SetText(quest.GetMessage());
        picture.Picture = quest.GetIcon(true);
        reward.SetReward(quest);
    }

    public override bool OnConfirm()
    {
        OnButtonClick(BUTTON_POSITIVE);
        return true;
    }
}
