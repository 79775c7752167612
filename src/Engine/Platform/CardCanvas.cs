/*
 * Draws the frames of a window on the graphics card, straight into the window's own framebuffer.
 * Ask comes before the window is created, TryMake after it, and Fit before the first frame, as it
 * makes the surface that Begin and ToPng use. A frame then runs through Begin, End and Show; End
 * and Show ignore the part and treat the whole window. The canvas owns the GL context and the
 * Card, but not the window.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Lets the graphics card draw into a window, through OpenGL.</summary>
sealed unsafe class CardCanvas : WindowCanvas
{
    const uint RGBA8 = 0x8058;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    GRBackendRenderTarget? target;
    /// <summary>
    /// Null before the first Fit, and after one for which Skia could make no surface; IsLost is
    /// true in both cases.
    /// </summary>
    SKSurface? surface;

    CardCanvas(SDL_Window* window, SDL_GLContextState* context, Card card)
    {
        this.window = window;
        this.context = context;
        Card = card;
        // Makes Show wait for the display's refresh. It applies to the current context, so TryMake
        // has made it current before.
        SDL_GL_SetSwapInterval(1);
    }

    public Card Card { get; }

    /// <summary>The card is gone, or has no memory for a window of this size.</summary>
    public bool IsLost => surface == null || Card.IsLost;

    public override string Name => Card.Name;

    /// <summary>False where there is none for certain: then the window needn't wait for an imitated one.</summary>
    public static bool MayExist => !OperatingSystem.IsLinux() || new[] { "/dev/dri", "/dev/nvidiactl", "/dev/dxg" }.Any(Path.Exists);

    /// <summary>Tells what the next window needs.</summary>
    public static void Ask()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        // Fit tells Skia of the same 8 bits, so change both together.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    static SDL_GLContextState* MakeContext(SDL_Window* window)
    {
        const SDL_GLContextFlag modern = SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG;
        // One that tells when it was lost, if there is such a one.
        foreach (var flags in new[] { modern | SDL_GLContextFlag.SDL_GL_CONTEXT_ROBUST_ACCESS_FLAG, modern })
        {
            bool tells = flags != modern;
            // SDL remembers attributes until the next context is made, so the second pass has to
            // overwrite both that the first one set.
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)flags);
            SDL_GL_SetAttribute(
                SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION,
                (int)(
                    tells
                        ? SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_LOSE_CONTEXT
                        : SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_NO_NOTIFICATION
                )
            );
            var context = SDL_GL_CreateContext(window);
            if (context != null)
                return context;
        }
        return null;
    }

    /// <summary>Nothing where no card can draw, or none that is wanted.</summary>
    public static CardCanvas? TryMake(SDL_Window* window, Func<string, bool> isWanted)
    {
        var context = MakeContext(window);
        if (context == null)
            return null;
        // FindName and TryTake ask whichever context is current.
        SDL_GL_MakeCurrent(window, context);
        string name = Card.FindName();
        // The name is judged first, so that Skia never starts on an unwanted card. When either
        // step fails, the context is destroyed and the window stays with the caller.
        if (isWanted(name) && Card.TryTake(name) is { } card)
            return new(window, context, card);
        SDL_GL_DestroyContext(context);
        return null;
    }

    public override void Fit(int width, int height)
    {
        // The surface draws into the target, so it goes first.
        surface?.Dispose();
        target?.Dispose();
        // Framebuffer 0 is the window's own; 0 samples and 8 bits of stencil describe it to Skia.
        target = new(width, height, 0, 8, new GRGlFramebufferInfo(0, RGBA8));
        // GL counts the window's rows from the bottom. With the other origin the picture would
        // stand on its head.
        surface = SKSurface.Create(Card.Context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    public override SKCanvas Begin()
    {
        Card.Begin();
        return surface!.Canvas;
    }

    public override void End(SKRectI? part) => Card.End();

    public override void Show(SKRectI? part) => SDL_GL_SwapWindow(window);

    public override byte[] ToPng()
    {
        using var image = surface!.Snapshot();
        // The snapshot lives on the card; this copies its pixels into ordinary memory for
        // encoding.
        using var plain = image.ToRasterImage();
        using var data = plain.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    public override void Dispose()
    {
        // From the user to the used: the surface needs Skia's context, and Card.Dispose still
        // makes GL calls, so the GL context goes last.
        surface?.Dispose();
        target?.Dispose();
        Card.Dispose();
        SDL_GL_DestroyContext(context);
    }
}
