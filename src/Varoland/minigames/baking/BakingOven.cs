namespace Varoland;

public enum BakingLight
{
    NONE,
    YELLOW,
    GREEN,
    RED,
}

/// <summary>How an oven bakes, without pictures: right with the heat that a tray wants, and not a moment too long.</summary>
public sealed class BakingOven
{
    public const int MIN_LEVEL = 1;
    public const int MAX_LEVEL = 3;
    public const float BAKING_DURATION = 8;
    public const float BAKING_DURATION_TOLERANCE = 1.5f;

    float duration;

    public int Level { get; private set; } = MIN_LEVEL;

    /// <summary>Of the tray inside, from 0; it wants the heat of the next level.</summary>
    public int Variation { get; private set; }

    public float BakingTime { get; private set; }

    /// <summary>A closed oven bakes; an open one is empty.</summary>
    public bool IsBaking { get; private set; }

    public bool HasRightHeat => Level == Variation + 1;
    public bool IsBaked => IsBaking && BakingTime > duration;
    public bool IsOverBaked => IsBaking && BakingTime > duration * BAKING_DURATION_TOLERANCE;
    public BakingLight Light { get; private set; }

    /// <summary>From dough, 0, over well done, 1, to coal, 2.</summary>
    public float Doneness =>
        !IsBaking ? 0
        : BakingTime < duration ? BakingTime / duration
        : Math.Min(2, 1 + (BakingTime - duration) / (BAKING_DURATION * (BAKING_DURATION_TOLERANCE - 1)));

    public bool Fill(int variation)
    {
        if (IsBaking)
            return false;
        (Variation, BakingTime, IsBaking, Light) = (variation, 0, true, BakingLight.YELLOW);
        // With the wrong heat everything burns at once.
        duration = HasRightHeat ? BAKING_DURATION : 0;
        return true;
    }

    /// <summary>The lamp changes by one colour at a time.</summary>
    public void Run(float seconds)
    {
        if (!IsBaking)
            return;
        BakingTime += seconds;
        if (Light == BakingLight.YELLOW && IsBaked)
            Light = BakingLight.GREEN;
        else if (Light == BakingLight.GREEN && IsOverBaked)
            Light = BakingLight.RED;
    }

    /// <summary>Round and round, as long as nothing is inside.</summary>
    public bool Switch()
    {
        if (!IsBaking)
            Level = Level % MAX_LEVEL + 1;
        return !IsBaking;
    }

    /// <summary>Takes the tray out, if it is done; tells whether it was in time. The heat goes back.</summary>
    public bool TryOpen(out bool isGood)
    {
        isGood = IsBaked && !IsOverBaked;
        if (!IsBaked)
            return false;
        Clear();
        return true;
    }

    public void Clear() => (Level, BakingTime, IsBaking, Light) = (MIN_LEVEL, 0, false, BakingLight.NONE);
}
