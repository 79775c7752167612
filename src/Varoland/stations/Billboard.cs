namespace Varoland;

/// <summary>Shows the chain's brochure; a flag tells once a week that there is a new one.</summary>
public sealed class Billboard : Element<BillboardEntity>
{
    const float HINT_TIME_INTERVAL = 15;
    const float FIRST_HINT_AFTER = 3.75f;
    const int DAYS_OF_WEEK = 7;

    double m_LastHintTime;
    bool hasNewContent;

    /// <summary>The flag is up.</summary>
    public bool HasNewContent
    {
        get => hasNewContent;
        private set
        {
            hasNewContent = value;
            TheGame.Market?.Environment?.ShowServices();
        }
    }

    static int LastContentWeek
    {
        get => TheOptions.GetInt(Option.LATEST_BROCHURE_WEEK, -1);
        set => TheOptions.SetInt(Option.LATEST_BROCHURE_WEEK, value);
    }

    static bool IsNoticed
    {
        get => TheOptions.GetBool(Option.BROCHURE_NOTICED);
        set => TheOptions.SetBool(Option.BROCHURE_NOTICED, value);
    }

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        Movable = false;
        m_LastHintTime = Time.Now - HINT_TIME_INTERVAL + FIRST_HINT_AFTER;
    }

    protected override void OnPostInit()
    {
        base.OnPostInit();
        LookForNews();
    }

    /// <summary>Each week has its brochure, also if the market stays open.</summary>
    public void LookForNews()
    {
        int week = Time.Local.DayOfYear / DAYS_OF_WEEK;
        if (week != LastContentWeek)
            (LastContentWeek, IsNoticed) = (week, false);
        HasNewContent = !IsNoticed;
    }

    public override bool IsSelectionEnabled(Grip grip) => false;

    public override bool IsMovementEnabled() => false;

    public override bool UpgradeLevel() => false;

    public override void OnClick()
    {
        base.OnClick();
        IsNoticed = true;
        HasNewContent = false;
        TheGame.Market?.Observer.OnBillboardClicked();
    }

    /// <summary>Waves the flag now and then while it is up.</summary>
    public bool ValidateHint()
    {
        if (!HasNewContent || Time.Now - m_LastHintTime <= HINT_TIME_INTERVAL)
            return false;
        m_LastHintTime = Time.Now;
        TheGame.Market?.Environment?.PopUp("billboard");
        EffectManager.GetInstance().CreateEffect(EffectTag.STAR_ROTATE, Object.Position + (SignPlace ?? Vector3.UnitY), null, 0);
        return true;
    }
}
