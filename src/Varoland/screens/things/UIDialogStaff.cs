namespace Varoland;

/// <summary>Somebody who would like to work here, and what that costs.</summary>
public sealed partial class UIDialogStaff : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    const float WAVE_DELAY_SECONDS = 3;

    readonly UIReward[] costs = new UIReward[3];
    Button beside = null!;
    Button cancel = null!;
    Button shuffle = null!;
    Button hire = null!;
    StaffPreview preview = null!;
    Quantity[] price = [];
    double lastWave = double.NegativeInfinity;

    public StaffEntity? Candidate => preview.Entity;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
        Wire(shuffle, () =>
        {
            TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
            Shuffle();
        });
        Wire(hire, () => OnButtonClick(BUTTON_POSITIVE));
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, (_, _, _) => ShowPrice());
        // Whoever was chosen is still there when the player comes back from what was missing.
        if (TheFloor.StaffRoom?.NextActorEntity is { } chosen)
            preview.Init(chosen);
        else
            Shuffle();
    }

    public void Init(Quantity[] price, DialogManager.OnDialogClickListener? listener, bool cancelable)
    {
        Init(listener, cancelable);
        this.price = price;
        ShowPrice();
    }

    /// <summary>The market goes on meanwhile, and others earn and spend.</summary>
    void ShowPrice()
    {
        foreach (var (i, cost) in costs.Index())
        {
            cost.Object.Active = i < price.Length;
            if (i < price.Length)
                cost.SetPrice(price[i]);
        }
        hire.SetPayable(CashManager.Validate(price, true));
    }

    void Shuffle()
    {
        preview.Shuffle();
        // An employee who is shown for a moment says hello.
        if (Time.Now - lastWave > WAVE_DELAY_SECONDS)
        {
            lastWave = Time.Now;
            preview.Wave();
        }
        TheFloor.StaffRoom?.NextActorEntity = Candidate;
    }
}
