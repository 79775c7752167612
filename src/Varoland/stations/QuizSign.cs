namespace Varoland;

/// <summary>Opens the quiz.</summary>
public sealed class QuizSign : Element
{
    public new QuizSignEntity Entity
    {
        get
        {
            if (base.Entity is not QuizSignEntity) base.Entity = new QuizSignEntity();
            return (QuizSignEntity)base.Entity;
        }
    }

    public override bool IsSelectionEnabled(int level) => false;
    public override bool IsMovementEnabled() => false;
    public override bool UpgradeLevel() => false;

    public override void OnClick()
    {
        base.OnClick();
        GameManager.GetInstance().Market?.Observer.OnQuizSignEvent();
    }
}
