namespace Varoland;

/// <summary>A decoration that blows bubbles, more of them when somebody taps it.</summary>
public sealed class BubbleMachine : Decor
{
    const float HEIGHT = 1.125f;

    Effect? m_EffectBubbles;

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        m_EffectBubbles ??= CreateEffect(EffectTag.SOAP_BUBBLES, "1", HEIGHT);
    }

    public override void OnClick()
    {
        base.OnClick();
        Burst();
    }

    public override void OnExitConstructionMode()
    {
        base.OnExitConstructionMode();
        Burst();
    }

    void Burst() => CreateEffect(EffectTag.SOAP_BUBBLES, "2", HEIGHT);
}
