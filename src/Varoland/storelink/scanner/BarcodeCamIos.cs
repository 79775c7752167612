using ZXing;

namespace Varoland;

public sealed record BarcodeEvent(string Code);

/// <summary>Shows what the camera sees, and reads it now and then until there is a barcode in it.</summary>
public sealed class BarcodeCamIos : Component
{
    public delegate void OnBarcodeRecognizedListener(BarcodeEvent e);

    const int CAMERA_RESOLUTION_Y = 720;
    const int CAMERA_RESOLUTION_Y_WEAK_PERF = 360;
    const float UPDATE_INTERVALL = 0.66f;
    const float ShapeOfPicture = 16f / 9;

    readonly BarcodeReaderGeneric m_BarcodeReader = new()
    {
        AutoRotate = false,
        Options = new() { PureBarcode = true },
    };
    IWebcam? m_Cam;
    Pixels? m_Latest;

    /// <summary>Raised once for each time that it was started.</summary>
    public event OnBarcodeRecognizedListener? OnBarcodeRecognized;

    public bool HasCamera => m_Cam != null;

    /// <summary>The player doesn't let the game see.</summary>
    public bool IsRefused => m_Cam is { IsRefused: true };

    static bool IsWeak => GameManager.GetInstance().IsWeakPerformanceDevice;

    public void Init()
    {
        StopDecoding();
        int height = IsWeak ? CAMERA_RESOLUTION_Y_WEAK_PERF : CAMERA_RESOLUTION_Y;
        m_Cam = Host.OpenWebcam((int)(height * ShapeOfPicture), height);
        if (m_Cam != null)
            StartRoutine(Decode());
    }

    public void DeactivateScanner() => StopDecoding();

    public void StopDecoding()
    {
        StopRoutines();
        m_Cam?.Dispose();
        (m_Cam, m_Latest) = (null, null);
        Get<LiveImage>()?.Show(null);
    }

    protected override void EachFrame()
    {
        if (m_Cam?.Read() is not { } picture)
            return;
        m_Latest = picture;
        Get<LiveImage>()!.Show(picture);
    }

    IEnumerator<Wait> Decode()
    {
        float interval = IsWeak ? UPDATE_INTERVALL : UPDATE_INTERVALL / 2;
        yield return Wait.Seconds(UPDATE_INTERVALL);
        while (true)
        {
            yield return Wait.Seconds(interval);
            if (m_Latest is not { } latest)
                continue;
            // Reading takes longer than a frame, and the camera goes on.
            var seen = new RGBLuminanceSource(latest.Bytes.ToArray(), latest.Width, latest.Height, RGBLuminanceSource.BitmapFormat.RGBA32);
            foreach (bool isTurned in new[] { false, true })
            {
                var reading = Task.Run(() => Read(isTurned ? seen.rotateCounterClockwise() : seen));
                yield return Wait.Until(reading);
                if (reading.Result is { } code)
                {
                    OnBarcodeRecognized?.Invoke(new(code));
                    StopDecoding();
                    yield break;
                }
                if (!isTurned)
                    yield return Wait.Seconds(interval);
            }
        }
    }

    string? Read(LuminanceSource picture)
    {
        try
        {
            return m_BarcodeReader.Decode(picture)?.Text;
        }
        catch (Exception e)
        {
            Host.Post(() => Host.Log.Info($"A picture couldn't be read: {e.Message}"));
            return null;
        }
    }

    protected override void Deactivated() => StopDecoding();

    protected override void AppQuitting() => StopDecoding();
}
