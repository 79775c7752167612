namespace Varoland;

/// <summary>Something over which an icon can float, telling that something can be done or was felt there.</summary>
public abstract class Indicatable : Effectable
{
    public const float SCALE_NORMAL = 1;
    public const float SCALE_MEDIUM = 1.25f;
    public const float SCALE_LARGE = 1.75f;
    const float FADE_OUT_AFTER_RESUME = 2;

    protected SpriteIndicator? m_Indicator;
    SceneObject? m_GroupInfo;
    Text? m_TextInfo;
    bool m_IsPendingResume;

    /// <summary>What was asked for last; a NEW icon that still shows hides it.</summary>
    public IndicatorTag IndicatorTag { get; private set; }

    public bool IsIndicatorClickable
    {
        get => m_Indicator.Alive() is { Clickable: true };
        set
        {
            if (m_Indicator.Alive() is { } indicator)
                indicator.Clickable = value;
        }
    }

    public bool IsIndicatorActive
    {
        get => m_Indicator.Alive() is { Object.IsActiveInHierarchy: true };
        private set
        {
            if (m_Indicator.Alive() is { } indicator)
                indicator.Object.Active = value;
        }
    }

    /// <summary>Labels for developers.</summary>
    public bool IsInfoActive
    {
        get => m_GroupInfo is { Active: true };
        set
        {
            if (m_GroupInfo != null)
                m_GroupInfo.Active = value;
        }
    }

    public override void Init(Entity? entity)
    {
        base.Init(entity);
        m_Indicator = Below<SpriteIndicator>(inactive: true);
        if (m_Indicator != null)
        {
            m_Indicator.IndicatorClickEvent.Listen(this, OnClickEvent);
        }
        if (entity is not ActorEntity)
        {
            m_GroupInfo = m_Indicator?.Object.Parent?.Below<Canvas>(inactive: true)?.Object;
            m_TextInfo = m_GroupInfo?.Below<Text>(inactive: true);
        }
        HideIndicator();
    }

    /// <summary>Shows an icon, for some seconds or, with 0, until it is hidden. One that says NEW gives way to no other.</summary>
    public void SetIndicator(IndicatorTag indicatorTag, string? subTag, bool clickable, float duration)
    {
        IndicatorTag = indicatorTag;
        if (m_Indicator.Alive() is not { } indicator)
            return;
        if (IsIndicatorActive)
        {
            if (indicator.Tag != IndicatorTag.NEW)
                indicator.SetIndicator(indicatorTag, subTag);
            return;
        }
        IsIndicatorActive = true;
        indicator.Clickable = clickable;
        indicator.SetIndicator(indicatorTag, subTag);
        if (duration > 0)
            Delay(duration, FadeOut);
    }

    public void HideIndicator()
    {
        if (IsIndicatorActive && m_Indicator.Alive() is { Clickable: true } sign)
            SignKeeper.NoteLoss(sign);
        IsIndicatorActive = m_IsPendingResume = false;
        IndicatorTag = IndicatorTag.NONE;
    }

    /// <summary>Hides the icon if it is the one that was asked for last, or that still shows.</summary>
    public bool HideIndicator(IndicatorTag tag)
    {
        if (tag != IndicatorTag && !(IsIndicatorActive && m_Indicator!.Tag == tag))
            return false;
        HideIndicator();
        return true;
    }

    public void ShakeIndicator() => m_Indicator.Alive()?.Shake();

    public void PauseIndicator()
    {
        m_IsPendingResume |= IsIndicatorActive;
        IsIndicatorActive = false;
    }

    public void ResumeIndicator()
    {
        if (m_IsPendingResume)
        {
            m_IsPendingResume = false;
            IsIndicatorActive = true;
        }
        if (IsIndicatorActive && m_Indicator!.Tag != IndicatorTag.NEW)
            Delay(FADE_OUT_AFTER_RESUME, FadeOut);
    }

    public void SetInfoText(string text)
    {
        if (m_TextInfo != null)
            m_TextInfo.Value = text;
    }

    void FadeOut() => HideIndicator();

    void OnClickEvent(int id)
    {
        if (id == 0)
            OnIndicatorClick(m_Indicator!.Tag, m_Indicator.SubTag ?? "");
    }

    /// <summary>The icon was tapped; told is what it shows.</summary>
    protected virtual void OnIndicatorClick(IndicatorTag indicatorTag, string subTag) { }
}
