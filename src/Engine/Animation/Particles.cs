using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One particle as it is to be drawn.</summary>
public readonly record struct Particle(Vector2 Position, float Size, float Degrees, Color Color, Picture Picture);

/// <summary>Emits and moves particles; who owns it says where they are and draws them.</summary>
public sealed class Particles
{
    struct Live
    {
        public Vector2 Position;
        public Vector2 Speed;
        public float Age;
        public float Life;
        public float Size;
        public float Turn;
        public float Spin;
        public float Phase;
        public Color Color;
        public Picture Picture;
    }

    static Random Random => Host.Current.ScenicRandom;

    readonly List<Live> live = [];
    float time;
    float owed;
    bool isEmitting;
    bool isPaused;

    public ParticleStyle? Style { get; set; }
    public bool Loop { get; set; }

    /// <summary>Begins as if it had been running for a whole round.</summary>
    public bool Prewarm { get; set; }

    public int Count => live.Count;

    /// <summary>It emits, or some particles are still on their way.</summary>
    public bool IsPlaying => !isPaused && (isEmitting || live.Count > 0);

    public void Play()
    {
        if (isPaused && (isEmitting || live.Count > 0))
        {
            isPaused = false;
            return;
        }
        // Told to play in the moment in which it began by itself: once is enough.
        if (isEmitting && time == 0)
            return;
        isPaused = false;
        isEmitting = true;
        (time, owed) = (0, 0);
        if (Style is not { } style)
            return;
        for (int i = 0; i < style.Burst; i++)
            Emit(style);
        if (!Prewarm || !Loop)
            return;
        const int parts = 20;
        for (int i = 0; i < parts; i++)
            Advance((style.Seconds + style.Life.To) / parts);
    }

    public void Pause() => isPaused = true;

    public void Stop(bool clear)
    {
        isEmitting = false;
        if (clear)
            live.Clear();
    }

    /// <summary>The room that all of them take now, however they are turned.</summary>
    public Box? Bounds
    {
        get
        {
            if (live.Count == 0 || Style == null)
                return null;
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (int i = 0; i < live.Count; i++)
            {
                var p = this[i];
                var room = p.Picture.Bounds;
                var reach = new Vector2(Vector2.Max(Vector2.Abs(room.Min), Vector2.Abs(room.Max)).Length() * p.Size / room.Width);
                min = Vector2.Min(min, p.Position - reach);
                max = Vector2.Max(max, p.Position + reach);
            }
            return Box.Between(min, max);
        }
    }

    /// <summary>Moves all that are on their way.</summary>
    public void Shift(Vector2 by)
    {
        foreach (ref var p in CollectionsMarshal.AsSpan(live))
            p.Position += by;
    }

    public void Advance(float seconds)
    {
        if (isPaused || Style is not { } style || seconds <= 0)
            return;
        var all = CollectionsMarshal.AsSpan(live);
        float slower = MathF.Pow(1 - Math.Min(0.999f, style.Drag), seconds);
        for (int i = 0; i < all.Length; i++)
        {
            ref var p = ref all[i];
            p.Age += seconds;
            p.Speed = p.Speed * slower + style.Pull * seconds;
            p.Position += p.Speed * seconds;
            p.Turn += p.Spin * seconds;
        }
        live.RemoveAll(static p => p.Age >= p.Life);
        if (!isEmitting)
            return;
        time += seconds;
        owed += style.Rate * seconds;
        for (; owed >= 1; owed--)
            Emit(style);
        if (time < style.Seconds)
            return;
        isEmitting = Loop;
        time = 0;
        for (int i = 0; Loop && i < style.Burst; i++)
            Emit(style);
    }

    void Emit(ParticleStyle style)
    {
        var random = Random;
        if (style.Pictures[random.Next(style.Pictures.Count)] is not { } picture)
            return;
        float way = (style.Direction + (random.NextSingle() * 2 - 1) * style.Spread) * MathF.PI / 180;
        live.Add(
            new()
            {
                Position = style.Room * new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1),
                Speed = new Vector2(MathF.Cos(way), MathF.Sin(way)) * style.Speed.Pick(random),
                Life = Math.Max(0.01f, style.Life.Pick(random)),
                Size = style.Size.Pick(random),
                Spin = style.Spin.Pick(random),
                Turn = style.Turn.Pick(random),
                Phase = random.NextSingle() * MathF.Tau,
                Color = style.Colors[random.Next(style.Colors.Count)],
                Picture = picture,
            }
        );
    }

    /// <summary>How the n-th particle looks now.</summary>
    public Particle this[int index]
    {
        get
        {
            var p = live[index];
            var style = Style!;
            float t = p.Age / p.Life,
                comes = Math.Min(1, t * 10),
                goes = Math.Min(1, (1 - t) * 3.5f);
            float sway = style.Sway == 0 ? 0 : MathF.Sin(p.Age * 3 + p.Phase) * style.Sway;
            float size = p.Size * comes * float.Lerp(1, style.Shrink, t),
                tilt = style.Sway == 0 ? 0 : sway / style.Sway * 20;
            return new(
                p.Position + new Vector2(sway, 0),
                size,
                p.Turn + tilt,
                p.Color.WithAlpha(p.Color.A * style.Alpha * goes),
                p.Picture
            );
        }
    }
}
