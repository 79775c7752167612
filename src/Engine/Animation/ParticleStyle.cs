using System.Numerics;

namespace Engine;

/// <summary>A value between two others, chosen by chance.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);

    public static implicit operator Between((float From, float To) pair) => new(pair.From, pair.To);

    public float Pick(Random random) => From == To ? From : float.Lerp(From, To, random.NextSingle());
}

/// <summary>
/// How particles look and move. They live in a plane that faces the viewer, x to the right and y upwards: in world units on the floor, in
/// canvas units in the interface.
/// </summary>
public sealed record ParticleStyle
{
    public required IReadOnlyList<Picture?> Pictures { get; init; }

    /// <summary>One of these tints each particle.</summary>
    public IReadOnlyList<Color> Colors { get; init; } = [Color.White];

    /// <summary>Particles at the very beginning.</summary>
    public int Burst { get; init; }

    /// <summary>Particles a second while it emits.</summary>
    public float Rate { get; init; }

    /// <summary>How long it emits, once round.</summary>
    public float Seconds { get; init; } = 1;

    public Between Life { get; init; } = 1;

    /// <summary>Width of a particle.</summary>
    public Between Size { get; init; } = 0.2f;

    /// <summary>The part of its size that it has at its end; it begins from nothing and is full after a tenth of its life.</summary>
    public float Shrink { get; init; } = 1;

    /// <summary>The direction in which they leave, in degrees against the clock from the right, and how far they stray from it.</summary>
    public float Direction { get; init; } = 90;

    public float Spread { get; init; } = 180;
    public Between Speed { get; init; } = 1;

    /// <summary>Pulls all of them, as weight or wind does.</summary>
    public Vector2 Pull { get; init; }

    /// <summary>The part of its speed that a particle loses in a second.</summary>
    public float Drag { get; init; }

    /// <summary>Half the width and height of the place where they begin.</summary>
    public Vector2 Room { get; init; }

    /// <summary>Degrees a second.</summary>
    public Between Spin { get; init; }

    /// <summary>How far they stand askew at first.</summary>
    public Between Turn { get; init; }

    /// <summary>How far they swing to the sides on their way.</summary>
    public float Sway { get; init; }

    /// <summary>How opaque they are between coming and going.</summary>
    public float Alpha { get; init; } = 1;

    /// <summary>Keeps them where they were emitted when the source moves on.</summary>
    public bool StaysBehind { get; init; }

    /// <summary>The same so many times as large.</summary>
    public ParticleStyle Scaled(float by) =>
        this with
        {
            Size = (Size.From * by, Size.To * by),
            Speed = (Speed.From * by, Speed.To * by),
            Pull = Pull * by,
            Room = Room * by,
            Sway = Sway * by,
        };
}
