using System.Globalization;

namespace Varoland;

/// <summary>Takes pictures of the whole window for developers, who call it by hand: nothing in the game does.</summary>
public sealed class ScreenshotManager : Singleton<ScreenshotManager>
{
    // Spelt like the folders that exist already.
    const string FILE_NAME_PREFIX = "Sreenshot";
    const string DIRECTORY_NAME = "Sreenshot";
    const string FILE_NAME_EXTENSION = ".png";
    const int SUPER_SIZE = 2;

    string directoryPath = "";

    protected override void OnCreate()
    {
        base.OnCreate();
        directoryPath = Path.Combine(Host.Options.DataFolder ?? Path.GetTempPath(), DIRECTORY_NAME);
        Directory.CreateDirectory(directoryPath);
    }

    public void TakeScreenshot() => StartRoutine(Take());

    IEnumerator<Wait> Take()
    {
        var foldOut = Host.Find<UIDebug>()?.m_FoldOutButton;
        if (foldOut != null)
            foldOut.Object.Active = false;
        string time = Time.Local.ToString("yyyy_MM_dd_hh_mm_ss", CultureInfo.InvariantCulture);
        string path = Path.Combine(directoryPath, $"{FILE_NAME_PREFIX}_{time}{FILE_NAME_EXTENSION}");
        yield return Wait.EndOfFrame;
        File.WriteAllBytes(path, Host.ToPng(SUPER_SIZE));
        yield return Wait.Seconds(0.1);
        if (foldOut.Alive() != null)
            foldOut!.Object.Active = true;
        Host.Log.Info($"Take screenshot: {path}");
    }
}
