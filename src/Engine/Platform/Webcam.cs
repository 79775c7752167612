using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The first camera of the system.</summary>
sealed unsafe class Webcam : IWebcam
{
    readonly SDL_Camera* camera;
    Pixels? picture;

    Webcam(SDL_Camera* camera) => this.camera = camera;

    /// <summary>Films in about this size; nothing if there is no camera.</summary>
    public static Webcam? Open(int width, int height)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA))
            return null;
        using var cameras = SDL_GetCameras();
        var wanted = new SDL_CameraSpec
        {
            format = SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
            width = width,
            height = height,
            framerate_numerator = 60,
            framerate_denominator = 1,
        };
        var camera = cameras is { Count: > 0 } ? SDL_OpenCamera(cameras[0], &wanted) : null;
        if (camera != null)
            return new(camera);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);
        return null;
    }

    public bool IsRefused => SDL_GetCameraPermissionState(camera) == SDL_CameraPermissionState.SDL_CAMERA_PERMISSION_STATE_DENIED;

    public Pixels? Read()
    {
        ulong time;
        var frame = SDL_AcquireCameraFrame(camera, &time);
        if (frame == null)
            return null;
        try
        {
            if (picture?.Width != frame->w || picture.Height != frame->h)
                picture = new(frame->w, frame->h);
            fixed (byte* to = picture.Bytes)
                return SDL_ConvertPixels(
                    frame->w,
                    frame->h,
                    frame->format,
                    frame->pixels,
                    frame->pitch,
                    SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
                    (nint)to,
                    frame->w * 4
                )
                    ? picture
                    : null;
        }
        finally
        {
            SDL_ReleaseCameraFrame(camera, frame);
        }
    }

    public void Dispose()
    {
        SDL_CloseCamera(camera);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);
    }
}
