using System.Runtime.Intrinsics;

namespace Engine.Tests;

/// <summary>Pixels are mixed many at a time. Here it is done one by one and one channel after the other, and must come out the same.</summary>
public sealed unsafe class BlendingTests
{
    const int SIDE = 24;

    readonly Random random = new(4);

    /// <summary>What covers nothing leaves the ground, what is solid hides it, and anything else lets its part shine through.</summary>
    static uint Over(uint ground, Func<int, int> channel)
    {
        int alpha = channel(3),
            rest = 256 - alpha - (alpha >> 7);
        uint mixed = 0xFF000000;
        for (int i = 0; i < 3; i++)
            mixed |= (uint)(channel(i) + (Channel(ground, i) * rest >> 8)) << 8 * i;
        return mixed;
    }

    /// <summary>Between pixels, each of the four around has its share: first the upper and the lower ones, then left and right.</summary>
    static int Between(uint[] raster, int u, int v, int i)
    {
        int at = (v >> 16) * SIDE + (u >> 16),
            across = u >> 9 & 127;
        return (Column(at) * (128 - across) + Column(at + 1) * across) >> 7;

        int Column(int top)
        {
            int upper = Channel(raster[top], i);
            return upper + ((Channel(raster[top + SIDE], i) - upper) * (v >> 9 & 127) >> 7);
        }
    }

    static int Channel(uint color, int i) => (int)(color >> 8 * i) & 255;

    /// <summary>A third each are clear, solid and half transparent; colours are multiplied by their alpha.</summary>
    uint[] Colors(int count, bool isSolid = false) =>
        [
            .. Enumerable
                .Range(0, count)
                .Select(_ =>
                {
                    uint alpha = isSolid
                        ? 255
                        : random.Next(3) switch
                        {
                            0 => 0,
                            1 => 255,
                            _ => (uint)random.Next(256),
                        };
                    return alpha << 24 | Part() << 16 | Part() << 8 | Part();

                    uint Part() => (uint)random.Next((int)alpha + 1);
                }),
        ];

    [Fact]
    public void RowsOnWholePixelsAreLaidLikeSinglePixels()
    {
        for (int length = 0; length < 40; length++)
        {
            uint[] row = Colors(length),
                ground = Colors(length, isSolid: true);
            uint[] expected = [.. row.Select((color, x) => Over(ground[x], i => Channel(color, i)))];
            fixed (
                uint* to = ground,
                    from = row
            )
                Blending.Over(to, from, length);
            Assert.Equal(expected, ground);
        }
    }

    [Theory]
    [InlineData(256, 256)]
    [InlineData(90, 200)]
    public void TurnedAndStretchedRowsAreMixedLikeSinglePixels(int tint, int alpha)
    {
        var shares = Vector128.Create(Vector64.Create((ushort)tint, (ushort)tint, (ushort)tint, (ushort)alpha));
        for (int n = 0; n < 200; n++)
        {
            uint[] pixels = Colors(SIDE * SIDE);
            using var raster = new Raster(pixels, SIDE, SIDE, default);
            int length = random.Next(1, 20),
                most = (SIDE - 1 << 16) - 1;
            int u = random.Next(most),
                v = random.Next(most);
            var walk = new Walk(u, v, (random.Next(most) - u) / length, (random.Next(most) - v) / length);
            uint[] ground = Colors(length, isSolid: true);
            uint[] expected = [.. ground.Select((color, x) => Over(color, i => At(x, i) * shares[i] >> 8))];
            fixed (uint* to = ground)
                Blending.Mix(to, length, raster, walk, shares);
            Assert.Equal(expected, ground);

            int At(int x, int i) => Between(pixels, u + x * walk.StepU, v + x * walk.StepV, i);
        }
    }
}
