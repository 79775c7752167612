namespace Varoland;

/// <summary>A pug of the hunt.</summary>
public sealed class PugEntity : ActorEntity
{
    public int m_PugChance = 50;

    public PugEntity() => m_ID = "Pug";

    /// <summary>In per cent: that it lies down instead of sleeping, and that it runs on when tapped.</summary>
    public int PugChance
    {
        get => m_PugChance;
        set => m_PugChance = value;
    }
}

/// <summary>A clown of the carnival.</summary>
public sealed class ClownEntity : ActorEntity
{
    public int m_MarketExitChance = 25;
    public int m_DanceChance = 90;

    public ClownEntity() => m_ID = "Clown";

    /// <summary>In per cent: that it leaves when tapped.</summary>
    public int MarketExitChance
    {
        get => m_MarketExitChance;
        set => m_MarketExitChance = value;
    }

    /// <summary>From this draw out of 100 on it dances.</summary>
    public int DanceChance
    {
        get => m_DanceChance;
        set => m_DanceChance = value;
    }
}
