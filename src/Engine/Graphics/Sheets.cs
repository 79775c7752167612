using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Where a picture lies on the graphics card; a picture keeps it for the next frames.</summary>
sealed class CardPlace
{
    internal Sheet? Sheet;
    internal int X;
    internal int Y;
    internal int Width;
    internal long LastDrawn;
}

/// <summary>A texture that many small pictures share, in rows of similar heights.</summary>
sealed class Sheet(uint texture, SKImage image)
{
    sealed class Row(int top, int height)
    {
        public readonly int Top = top;
        public int Height = height;

        /// <summary>From left to right.</summary>
        public readonly List<CardPlace> Places = [];
    }

    public const int SIDE = 2048;

    readonly List<Row> rows = [];
    int rowsEnd;

    public uint Texture => texture;
    public SKImage Image => image;

    public bool TryTake(CardPlace place, int width, int height)
    {
        // Heights that are nearly equal share rows, and those that leave can be followed by others.
        int rounded = Math.Min((height + 15) & ~15, SIDE);
        Row? best = null;
        int at = 0,
            bestX = 0;
        foreach (var row in rows)
            if (
                row.Height >= height
                && (row.Height <= rounded * 3 / 2 || row.Places.Count == 0)
                && (best == null || row.Height < best.Height)
                && FindGap(row, width, out int x, out int index)
            )
                (best, bestX, at) = (row, x, index);
        if (best == null || (best.Height > rounded * 3 / 2 && rowsEnd + rounded <= SIDE))
        {
            if (rowsEnd + height > SIDE)
            {
                if (best == null)
                    return false;
            }
            else
            {
                rows.Add(best = new(rowsEnd, Math.Min(rounded, SIDE - rowsEnd)));
                rowsEnd += best.Height;
                (at, bestX) = (0, 0);
            }
        }
        best.Places.Insert(at, place);
        (place.Sheet, place.X, place.Y, place.Width) = (this, bestX, best.Top, width);
        return true;
    }

    static bool FindGap(Row row, int width, out int x, out int index)
    {
        x = 0;
        for (index = 0; index < row.Places.Count; index++)
        {
            var next = row.Places[index];
            if (next.X - x >= width)
                return true;
            x = next.X + next.Width;
        }
        return SIDE - x >= width;
    }

    /// <summary>Gives up what was not drawn since a frame.</summary>
    public void Free(long since)
    {
        foreach (var row in rows)
            row.Places.RemoveAll(place =>
            {
                if (place.LastDrawn >= since)
                    return false;
                place.Sheet = null;
                return true;
            });
        for (int i = rows.Count - 1; i > 0; i--)
            if (rows[i].Places.Count + rows[i - 1].Places.Count == 0)
            {
                rows[i - 1].Height += rows[i].Height;
                rows.RemoveAt(i);
            }
        if (rows is [.., { Places.Count: 0 } last])
        {
            rowsEnd = last.Top;
            rows.RemoveAt(rows.Count - 1);
        }
    }
}

/// <summary>Brings small pictures to the graphics card, each once, onto few textures, so that one batch can draw hundreds of them.</summary>
sealed class Sheets(Card card) : IDisposable
{
    /// <summary>Shaders may look into sixteen textures at once; some stay free for what Skia adds.</summary>
    const int MOST = 12;

    /// <summary>Frames after which a picture's place may be given to others.</summary>
    const int KEPT_FRAMES = 600;

    readonly List<Sheet> all = [];
    SKShader? shader;
    uint[] edged = [];
    long frame;
    long freed;

    public int Count => all.Count;

    /// <summary>What may share a sheet; larger ones are textures of their own.</summary>
    public static bool Fits(SKImage image) => image.Width <= Sheet.SIDE / 2 - 2 && image.Height <= Sheet.SIDE / 2 - 2;

    public void BeginFrame() => frame++;

    /// <summary>Keeps it on the card.</summary>
    public void Use(CardPlace place) => place.LastDrawn = frame;

    /// <summary>Finds or makes room for a picture; false when there is none left.</summary>
    public bool Place(CardPlace place, SKImage image)
    {
        Use(place);
        if (place.Sheet != null)
            return true;
        // An edge of clear pixels all around keeps neighbours from shining in.
        int width = image.Width + 2,
            height = image.Height + 2;
        if (!Take(place, width, height))
            return false;
        using var pixmap = image.PeekPixels();
        if (edged.Length < width * height)
            edged = new uint[width * height];
        var to = edged.AsSpan(0, width * height);
        to[..width].Clear();
        to[^width..].Clear();
        var from = MemoryMarshal.Cast<byte, uint>(pixmap.GetPixelSpan());
        for (int y = 0; y < image.Height; y++)
        {
            var row = to.Slice((y + 1) * width, width);
            (row[0], row[^1]) = (0, 0);
            from.Slice(y * pixmap.RowBytes / 4, image.Width).CopyTo(row[1..]);
        }
        card.Upload(place.Sheet!.Texture, place.X, place.Y, width, height, to);
        return true;
    }

    bool Take(CardPlace place, int width, int height)
    {
        if (TakeNow(place, width, height))
            return true;
        if (freed < frame - KEPT_FRAMES / 10)
        {
            freed = frame;
            Free(frame - KEPT_FRAMES);
            if (TakeNow(place, width, height))
                return true;
        }
        if (all.Count < MOST)
        {
            all.Add(card.MakeSheet());
            shader?.Dispose();
            shader = null;
            return TakeNow(place, width, height);
        }
        Free(frame - 1);
        return TakeNow(place, width, height);
    }

    bool TakeNow(CardPlace place, int width, int height)
    {
        foreach (var sheet in all)
            if (sheet.TryTake(place, width, height))
                return true;
        return false;
    }

    void Free(long since)
    {
        foreach (var sheet in all)
            sheet.Free(since);
    }

    /// <summary>The pixel of all sheets side by side where the picture begins.</summary>
    public SKPoint Find(CardPlace place) => new(all.IndexOf(place.Sheet!) * Sheet.SIDE + place.X + 1, place.Y + 1);

    /// <summary>All sheets side by side, as one picture that batches take their parts from.</summary>
    public SKShader Shader => shader ??= Join();

    SKShader Join()
    {
        var numbers = Enumerable.Range(0, all.Count).ToArray();
        string choices = string.Join("\n", numbers.SkipLast(1).Select(static i => $"if (sheet == {i}) return s{i}.eval(at);"));
        string text = $$"""
            {{string.Join("\n", numbers.Select(static i => $"uniform shader s{i};"))}}
            half4 main(float2 p) {
                float sheet = floor(p.x / {{Sheet.SIDE}});
                float2 at = float2(p.x - sheet * {{Sheet.SIDE}}, p.y);
                {{choices}}
                return s{{all.Count - 1}}.eval(at);
            }
            """;
        using var effect = SKRuntimeEffect.CreateShader(text, out string errors)
            ?? throw new InvalidOperationException($"The sheets can't be joined: {errors}");
        var parts = new SKRuntimeEffectChildren(effect);
        foreach (int i in numbers)
            parts[$"s{i}"] = all[i]
                .Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        return effect.ToShader(new(effect), parts);
    }

    public void Dispose()
    {
        Free(long.MaxValue);
        shader?.Dispose();
        foreach (var sheet in all)
            sheet.Image.Dispose();
        all.Clear();
    }
}
