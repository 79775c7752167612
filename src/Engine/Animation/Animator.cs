namespace Engine;

/// <summary>Moves what is below it by clips. It knows none yet.</summary>
public sealed class Animator : Component
{
    public void SetTrigger(string name) { }
}
