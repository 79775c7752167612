using ZXing;

namespace Varoland;

public sealed record BarcodeEvent(string Code);

/// <summary>
/// Shows what the camera sees, and reads it now and then until there is a barcode in it. A picture that is dropped onto the window does as
/// well.
/// </summary>
public sealed class BarcodeCamIos : Component, IFileDrop
{
    public delegate void OnBarcodeRecognizedListener(BarcodeEvent e);

    const int CAMERA_RESOLUTION_Y = 720;
    const int CAMERA_RESOLUTION_Y_WEAK_PERF = 360;
    const float UPDATE_INTERVAL = 0.66f;
    const float SHAPE_OF_PICTURE = 16f / 9;
    const long LARGEST_PICTURE = 64 << 20;

    readonly BarcodeReaderGeneric m_BarcodeReader = new()
    {
        AutoRotate = false,
        Options = new() { PureBarcode = true },
    };

    /// <summary>Looks longer: there is only one try, and others may stand around it.</summary>
    readonly BarcodeReaderGeneric pictureReader = new()
    {
        AutoRotate = false,
        Options = new() { TryHarder = true },
    };
    IWebcam? cam;
    Pixels? latestPicture;

    /// <summary>Raised once for each time that it was started.</summary>
    public Event<OnBarcodeRecognizedListener> OnBarcodeRecognized { get; } = new();

    /// <summary>A picture without a barcode was dropped.</summary>
    public Event<Action> OnNothingFound { get; } = new();

    /// <summary>Which barcode counts if a picture shows several.</summary>
    public string Wanted { get; set; } = "";

    public bool HasCamera => cam != null;

    /// <summary>The player doesn't let the game see.</summary>
    public bool IsRefused => cam is { IsRefused: true };

    static bool IsWeak => TheGame.IsWeakPerformanceDevice;

    /// <summary>While the player reads something, nothing else is held before the camera, or meant for it.</summary>
    static bool IsCovered => TheDialogs.IsDialogShown();

    public void Init()
    {
        StopDecoding();
        int height = IsWeak ? CAMERA_RESOLUTION_Y_WEAK_PERF : CAMERA_RESOLUTION_Y;
        int width = (int)(height * SHAPE_OF_PICTURE);
        cam = Host.OpenWebcam(width, height);
        if (cam == null)
            return;
        Host.Log.Info($"Cam Resolution desired: {width} x {height}");
        StartRoutine(Decode());
    }

    public void DeactivateScanner() => StopDecoding();

    public void StopDecoding()
    {
        StopRoutines();
        cam?.Dispose();
        (cam, latestPicture) = (null, null);
        Get<LiveImage>()?.Show(null);
    }

    protected override void EachFrame()
    {
        if (cam?.Read() is not { } picture)
            return;
        if (latestPicture == null)
            Host.Log.Info($"Cam Resolution: {picture.Width} x {picture.Height} Camera Aspect: {(float)picture.Width / picture.Height}");
        latestPicture = picture;
        Get<LiveImage>()!.Show(picture);
    }

    IEnumerator<Wait> Decode()
    {
        float interval = IsWeak ? UPDATE_INTERVAL : UPDATE_INTERVAL / 2;
        yield return Wait.Seconds(UPDATE_INTERVAL);
        while (true)
        {
            yield return Wait.Seconds(interval);
            if (IsCovered || latestPicture is not { } latest)
                continue;
            // Reading takes longer than a frame, and the camera goes on.
            var seen = new RGBLuminanceSource(latest.Bytes.ToArray(), latest.Width, latest.Height, RGBLuminanceSource.BitmapFormat.RGBA32);
            foreach (bool isTurned in new[] { false, true })
            {
                var reading = Task.Run(() => Read(isTurned ? seen.rotateCounterClockwise() : seen));
                yield return Wait.Until(reading);
                if (reading.Result is { } code && !IsCovered)
                {
                    var found = new BarcodeEvent(code);
                    OnBarcodeRecognized.Tell(l => l(found));
                    StopDecoding();
                    yield break;
                }
                if (!isTurned)
                    yield return Wait.Seconds(interval);
            }
        }
    }

    // A reader can do one thing at a time, and the last picture may still be read when the next one comes.
    string? Read(LuminanceSource picture) =>
        Try(() =>
        {
            lock (m_BarcodeReader)
                return m_BarcodeReader.Decode(picture)?.Text;
        });

    T? Try<T>(Func<T?> read)
        where T : class
    {
        try
        {
            return read();
        }
        catch (Exception e)
        {
            Host.Post(() => Host.Log.Info($"A picture couldn't be read: {e.Message}"));
            return null;
        }
    }

    // ---- a picture in place of the camera ----

    public void OnFileDropped(string path) =>
        Host.Aside(
            () => Try(() => ReadAll(path)) ?? [],
            codes =>
            {
                if (!IsActiveAndEnabled || IsCovered)
                    return;
                if (codes.Length == 0)
                {
                    OnNothingFound.Tell();
                    return;
                }
                var found = new BarcodeEvent(codes.Contains(Wanted) ? Wanted : codes[0]);
                OnBarcodeRecognized.Tell(l => l(found));
            }
        );

    string[] ReadAll(string path)
    {
        if (new FileInfo(path).Length > LARGEST_PICTURE || Pixels.Decode(File.ReadAllBytes(path)) is not { } picture)
            return [];
        var seen = new RGBLuminanceSource(picture.Bytes.ToArray(), picture.Width, picture.Height, RGBLuminanceSource.BitmapFormat.RGBA32);
        lock (pictureReader)
            return
            [
                .. new[] { seen, seen.rotateCounterClockwise() }
                    .SelectMany(s => pictureReader.DecodeMultiple(s) ?? [])
                    .Select(static r => r.Text),
            ];
    }

    protected override void Deactivated() => StopDecoding();

    protected override void AppQuitting() => StopDecoding();
}
