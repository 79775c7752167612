/*
 * Lets Skia and a few raw OpenGL calls draw together on the card of the current context. TryTake
 * gives Skia the lookup CardCounts.Find, which slips counting delegates in front of the drawing
 * and filling functions; Use reports their sums. Between Begin and End, Draw hands each picture to
 * Quads, or draws it alone when Quads won't take it. MakeSheet and Upload go round Skia and change
 * GL state that it remembers, so both end their raw calls with ResetContext. The GL context has to
 * be current for all of this.
 */
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>A graphics card that draws: the pictures that it keeps, and what frames ask of it.</summary>
sealed unsafe class Card : IDisposable
{
    const uint RENDERER_NAME = 0x1F01;
    const uint TEXTURE2_D = 0x0DE1;
    const uint RGBA8 = 0x8058;
    const uint RGBA = 0x1908;
    const uint BGRA = 0x80E1;
    const uint BYTE_EACH = 0x1401;
    const uint UNPACK_BUFFER = 0x88EC;
    const uint UNPACK_ROW_LENGTH = 0x0CF2;
    const uint MIN_FILTER = 0x2801;
    const uint MAG_FILTER = 0x2800;
    const int LINEAR = 0x2601;

    /// <summary>For what Skia keeps on the card beside the sheets.</summary>
    const long MOST_BYTES = 192 << 20;

    readonly GRContext context;
    readonly CardCounts counts;
    readonly delegate* unmanaged<uint, uint, void> bindTexture;
    readonly delegate* unmanaged<uint, uint, void> bindBuffer;
    readonly delegate* unmanaged<uint, int, void> setUnpacking;
    readonly delegate* unmanaged<int, uint*, void> deleteTextures;
    /// <summary>
    /// Null where the driver lacks the function; then IsLost relies on what Skia noticed.
    /// </summary>
    readonly delegate* unmanaged<uint> findReset;
    /// <summary>
    /// GL names made by MakeSheet. Skia only borrows these textures, so Dispose has to delete them.
    /// </summary>
    readonly List<uint> textures = [];

    Card(GRContext context, CardCounts counts, string name)
    {
        this.context = context;
        this.counts = counts;
        Name = name;
        // 192 << 20 is 201,326,592 bytes. The limit governs Skia's own cache, not the textures of
        // MakeSheet.
        context.SetResourceCacheLimit(MOST_BYTES);
        // Looked up once, while the context is current, as addresses may belong to one context. Of
        // these pointers just findReset is tested for null before its call.
        bindTexture = (delegate* unmanaged<uint, uint, void>)SDL_GL_GetProcAddress("glBindTexture");
        bindBuffer = (delegate* unmanaged<uint, uint, void>)SDL_GL_GetProcAddress("glBindBuffer");
        setUnpacking = (delegate* unmanaged<uint, int, void>)SDL_GL_GetProcAddress("glPixelStorei");
        deleteTextures = (delegate* unmanaged<int, uint*, void>)SDL_GL_GetProcAddress("glDeleteTextures");
        findReset = (delegate* unmanaged<uint>)SDL_GL_GetProcAddress("glGetGraphicsResetStatus");
        // Sheets receives a card whose context and pointers are set but whose Quads is still null,
        // so its constructor can't rely on Quads. Quads in turn needs Sheets, which fixes this
        // order.
        Sheets = new(this);
        Quads = new(Sheets);
    }

    public string Name { get; }
    public Sheets Sheets { get; }
    public Quads Quads { get; }
    public GRContext Context => context;

    /// <summary>Drawn by the processor although it looks like a card.</summary>
    public static bool IsImitated(string name) =>
        name == "" || new[] { "llvmpipe", "softpipe", "SwiftShader", "GDI Generic" }.Any(name.Contains);

    /// <summary>The name of the card behind the present context.</summary>
    public static string FindName()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        // A missing function or a null answer ends as "", which IsImitated counts as drawn by the
        // processor.
        return getString == null ? "" : Marshal.PtrToStringUTF8((nint)getString(RENDERER_NAME)) ?? "";
    }

    /// <summary>Takes the card of the present context; nothing if it can't do what is needed.</summary>
    public static Card? TryTake(string name)
    {
        // Skia calls Find for the functions it wants while the interface is being made, so the
        // counts must exist before the card does. The GRContext holds its own reference to the
        // interface, which may therefore be disposed here.
        var counts = new CardCounts();
        using var gl = GRGlInterface.CreateOpenGl(counts.Find);
        return gl != null && GRContext.CreateGl(gl) is { } context ? new(context, counts, name) : null;
    }

    /// <summary>See <see cref="ICardWindow.HasLostCard"/>. The driver tells it only once.</summary>
    public bool IsLost => isLost |= context.IsAbandoned || (findReset != null && findReset() != 0);
    /// <summary>
    /// Only ever turned on, as |= keeps an earlier true. A loss seen by one reader is thus still
    /// seen by the next, such as the second test in Dispose.
    /// </summary>
    bool isLost;

    /// <summary>See <see cref="ICardWindow.IsTimed"/>.</summary>
    public bool IsTimed { get; set; }

    /// <summary>See <see cref="ICardWindow.DrawnIn"/>.</summary>
    public double? DrawnIn { get; private set; }

    long begun;

    public void Begin()
    {
        // Started before Sheets.BeginFrame, so that its work counts in DrawnIn.
        begun = Stopwatch.GetTimestamp();
        Sheets.BeginFrame();
    }

    public void End()
    {
        // When timed, this waits until the card has finished, so the span from Begin covers the
        // drawing itself. Untimed, it returns after handing the work over; the span would say
        // little, and DrawnIn becomes null. It flushes Skia's context, not Quads.
        context.Flush(submit: true, synchronous: IsTimed);
        DrawnIn = IsTimed ? Stopwatch.GetElapsedTime(begun).TotalMilliseconds : null;
    }

    /// <summary>What it was asked for since it was taken.</summary>
    public CardUse Use
    {
        get
        {
            context.GetResourceCacheUsage(out int count, out long bytes);
            // Skia's cache doesn't count borrowed textures, so the sheets are added at 4 bytes a
            // pixel. The cast to long comes first to keep the product from overflowing. Draws and
            // uploads are running totals: for one frame, take the difference of two readings.
            return new(counts.Draws, counts.Uploaded, count + Sheets.Count, bytes + (long)Sheets.Count * Sheet.SIDE * Sheet.SIDE * 4);
        }
    }

    /// <summary>
    /// Makes one square texture and returns it with a Skia image over the same memory, so that what
    /// Upload writes later shows when the image is drawn. It lives until Dispose.
    /// </summary>
    public Sheet MakeSheet()
    {
        uint texture = 0;
        ((delegate* unmanaged<int, uint*, void>)SDL_GL_GetProcAddress("glGenTextures"))(1, &texture);
        textures.Add(texture);
        bindTexture(TEXTURE2_D, texture);
        // With a buffer still bound here, the final 0 of glTexImage2D would mean an offset into
        // that buffer instead of "no pixels".
        bindBuffer(UNPACK_BUFFER, 0);
        var make = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void>)SDL_GL_GetProcAddress("glTexImage2D");
        // Only reserves memory for level 0; the content is undefined until something is uploaded.
        make(TEXTURE2_D, 0, (int)RGBA8, Sheet.SIDE, Sheet.SIDE, 0, RGBA, BYTE_EACH, 0);
        // The default filter for shrinking expects smaller levels. With level 0 alone the texture
        // would count as incomplete and couldn't be sampled properly.
        var set = (delegate* unmanaged<uint, uint, int, void>)SDL_GL_GetProcAddress("glTexParameteri");
        set(TEXTURE2_D, MIN_FILTER, LINEAR);
        set(TEXTURE2_D, MAG_FILTER, LINEAR);
        // Skia skips GL calls that it believes needless. Without this it would go on trusting
        // bindings that were changed above.
        context.ResetContext(GRGlBackendState.All);
        // Merely describes the texture to Skia, so disposing it leaves texture and image usable.
        using var known = new GRBackendTexture(Sheet.SIDE, Sheet.SIDE, false, new GRGlTextureInfo(TEXTURE2_D, texture, RGBA8));
        return new(texture, SKImage.FromTexture(context, known, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, SKAlphaType.Premul));
    }

    /// <summary>Puts pixels in the platform's order of colours into a part of a texture.</summary>
    public void Upload(uint texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        bindTexture(TEXTURE2_D, texture);
        // Skia may have left a buffer bound, and the pointer below would then be read as an offset
        // into it.
        bindBuffer(UNPACK_BUFFER, 0);
        // 0 means that rows follow each other without gaps: a part 3 pixels wide takes 12 bytes a
        // row. A length left by Skia would shear the picture.
        setUnpacking(UNPACK_ROW_LENGTH, 0);
        uint order = SKImageInfo.PlatformColorType == SKColorType.Bgra8888 ? BGRA : RGBA;
        // Pinned for the call only, which suffices as GL has read the memory when it returns. The
        // span must hold width * height values. Going through Fill adds the bytes to Uploaded,
        // 8,192 for 64 by 32 pixels.
        fixed (uint* from = pixels)
            counts.Fill(TEXTURE2_D, 0, x, y, width, height, order, BYTE_EACH, (nint)from);
        context.ResetContext(GRGlBackendState.All);
    }

    /// <summary>Draws a picture, among others if it is small. Whoever draws on the canvas directly flushes <see cref="Quads"/> before.</summary>
    /// <param name="place">From the picture's pixels to those of the canvas, y downwards.</param>
    public void Draw(SKCanvas canvas, CardPlace kept, SKImage image, in Matrix3x2 place, Color tint)
    {
        if (Quads.Add(kept, image, place, tint.ToSkia()))
            return;
        // The pictures gathered so far come earlier in the frame, so they must reach the canvas
        // before this one covers them.
        Quads.Flush();
        DrawAlone(canvas, image, place, tint);
    }

    static void DrawAlone(SKCanvas canvas, SKImage image, in Matrix3x2 m, Color tint)
    {
        // White leaves the colours as they are and needs no filter; the tint's alpha goes through
        // the paint either way.
        using var filter = tint is { R: 1, G: 1, B: 1 } ? null : Tints.Of(tint, 0);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(tint.ToSkia().Alpha), ColorFilter = filter };
        canvas.Save();
        // SKMatrix takes its values row by row, Matrix3x2 keeps the shift in its third row, hence
        // the swapped order. With M11 = 2, M21 = 0 and M31 = 10, x = 5 lands on 20.
        canvas.Concat(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
        canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
    }

    public void Dispose()
    {
        // Makes Skia forget its objects without calling GL. It has to precede the disposals below,
        // which would otherwise try to free things on a lost card.
        if (IsLost)
            context.AbandonContext(false);
        Quads.Dispose();
        Sheets.Dispose();
        // After Sheets, whose images use these textures. On a lost card the names are gone with it
        // and nothing is deleted.
        if (!IsLost)
            foreach (uint texture in textures)
                deleteTextures(1, &texture);
        context.Dispose();
    }
}

/// <summary>What a card did for a while, and what it keeps.</summary>
public readonly record struct CardUse(long Draws, long Uploaded, int Textures, long Bytes);

/// <summary>Stands before those of the card's functions that draw and that take pictures, and counts.</summary>
sealed class CardCounts
{
    /// <summary>
    /// These repeat the signatures of the GL functions. They are named types because marshalling
    /// refuses generic delegates such as Action.
    /// </summary>
    delegate void Arrays(uint mode, int first, int count);
    delegate void ArraysOften(uint mode, int first, int count, int times);
    delegate void ArraysFrom(uint mode, int first, int count, int times, uint start);
    delegate void Elements(uint mode, int count, uint type, nint order);
    delegate void ElementsOften(uint mode, int count, uint type, nint order, int times);
    delegate void ElementsFrom(uint mode, int count, uint type, nint order, int times, int vertex, uint start);
    delegate void Range(uint mode, uint first, uint last, int count, uint type, nint order);
    public delegate void Filling(uint target, int level, int x, int y, int width, int height, uint format, uint type, nint pixels);

    const uint RED = 0x1903;
    const uint ALPHA = 0x1906;

    /// <summary>The card calls them as long as it lives.</summary>
    readonly Dictionary<string, Delegate> known = [];

    /// <summary>
    /// Counts calls, not shapes: an instanced call that draws 100 copies adds 1.
    /// </summary>
    public long Draws { get; private set; }

    /// <summary>Bytes of pictures.</summary>
    public long Uploaded { get; private set; }

    /// <summary>
    /// Exists once Find was asked for this name, which happens while Skia's interface is made;
    /// before that the lookup throws.
    /// </summary>
    public Filling Fill => (Filling)known["glTexSubImage2D"];

    /// <summary>The function of that name, for Skia.</summary>
    public nint Find(string name)
    {
        // The loader answers for egl names with something that can't be called.
        nint own = name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name);
        // 0 passes on that a function is missing, and names that aren't counted get the driver's
        // own address, so their calls cost nothing extra.
        if (own == 0 || Counting(name, own) is not { } counting)
            return own;
        // The pointer made below doesn't keep its delegate alive. Without this entry the collector
        // could take it while Skia still calls it.
        known[name] = counting;
        return Marshal.GetFunctionPointerForDelegate(counting);
    }

    /// <summary>
    /// Wraps the driver's function in a delegate that counts and then forwards the arguments
    /// unchanged; null for names that aren't counted. To runs once for each lookup, not for each
    /// call.
    /// </summary>
    Delegate? Counting(string name, nint own)
    {
        switch (name)
        {
            case "glDrawArrays":
                var arrays = To<Arrays>();
                return (Arrays)(
                    (a, b, c) =>
                    {
                        Draws++;
                        arrays(a, b, c);
                    }
                );
            case "glDrawArraysInstanced":
                var arraysOften = To<ArraysOften>();
                return (ArraysOften)(
                    (a, b, c, d) =>
                    {
                        Draws++;
                        arraysOften(a, b, c, d);
                    }
                );
            case "glDrawArraysInstancedBaseInstance":
                var arraysFrom = To<ArraysFrom>();
                return (ArraysFrom)(
                    (a, b, c, d, e) =>
                    {
                        Draws++;
                        arraysFrom(a, b, c, d, e);
                    }
                );
            case "glDrawElements":
                var elements = To<Elements>();
                return (Elements)(
                    (a, b, c, d) =>
                    {
                        Draws++;
                        elements(a, b, c, d);
                    }
                );
            case "glDrawElementsInstanced":
                var elementsOften = To<ElementsOften>();
                return (ElementsOften)(
                    (a, b, c, d, e) =>
                    {
                        Draws++;
                        elementsOften(a, b, c, d, e);
                    }
                );
            case "glDrawElementsInstancedBaseVertexBaseInstance":
                var elementsFrom = To<ElementsFrom>();
                return (ElementsFrom)(
                    (a, b, c, d, e, f, g) =>
                    {
                        Draws++;
                        elementsFrom(a, b, c, d, e, f, g);
                    }
                );
            case "glDrawRangeElements":
                var range = To<Range>();
                return (Range)(
                    (a, b, c, d, e, f) =>
                    {
                        Draws++;
                        range(a, b, c, d, e, f);
                    }
                );
            case "glTexSubImage2D":
                var fill = To<Filling>();
                return (Filling)(
                    (target, level, x, y, width, height, format, type, pixels) =>
                    {
                        // One byte a pixel for RED and ALPHA, four for other formats, whatever the
                        // type: 256 by 256 adds 65,536 or 262,144. The cast makes the product 64
                        // bits wide.
                        Uploaded += (long)width * height * (format is RED or ALPHA ? 1 : 4);
                        fill(target, level, x, y, width, height, format, type, pixels);
                    }
                );
            default:
                return null;
        }

        // T must match the signature of the function at own, as nothing checks it at run time.
        T To<T>() => Marshal.GetDelegateForFunctionPointer<T>(own);
    }
}
