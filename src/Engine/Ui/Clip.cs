namespace Engine;

/// <summary>Shows and hits what lies below its object only inside the object's rectangle.</summary>
public sealed class Clip : Component
{
    /// <summary>Radius of the corners.</summary>
    public float Radius
    {
        get;
        set
        {
            if (Replace(ref field, value))
                Object?.Host.LookChanged();
        }
    }

    protected override void EnabledChanged() => Host.LookChanged();

    protected internal override void Activated() => Host.LookChanged();

    protected internal override void Destroyed() => Host.LookChanged();
}
