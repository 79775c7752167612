namespace Varoland;

/// <summary>Opens the quiz.</summary>
public sealed class QuizSign : Element
{
    public new QuizSignEntity Entity => (QuizSignEntity)base.Entity;
    public override bool IsMovementEnabled() => false;
}
