namespace Varoland;

/// <summary>Offers sponsored films. One opens in the browser, and a player who took the time to see it gets a present.</summary>
public sealed partial class UIDialogAD : UIDialog
{
    public enum ClosedType
    {
        Finished,
        Abort,
        Declined,
        Error,
    }

    const float WATCH_SECONDS = 30;

    SceneObject choice = null!;
    SceneObject waiting = null!;
    SceneObject rows = null!;
    Image progress = null!;
    UIDialogAdError error = null!;
    Button decline = null!;
    Action<string>? onAdVideoFinished;
    Action<ClosedType>? onCommercialDialogClosed;
    string watched = "";
    DateTime watchedSince;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        error.Object.Active = false;
        Wire(decline, () => Close(ClosedType.Declined));
    }

    /// <param name="onAdVideoFinished">Gets the film's short name.</param>
    public void Init(
        DialogManager.OnDialogClickListener listener,
        IReadOnlyList<VideoAdService.JsonCommercialVideo> films,
        Action<string> onAdVideoFinished,
        Action<ClosedType> onCommercialDialogClosed
    )
    {
        Init(listener, cancelable: false, usePassiveMode: true);
        (this.onAdVideoFinished, this.onCommercialDialogClosed) = (onAdVideoFinished, onCommercialDialogClosed);
        Show(isWatching: false);
        StartRoutine(List(films));
    }

    IEnumerator<Wait> List(IReadOnlyList<VideoAdService.JsonCommercialVideo> films)
    {
        foreach (var film in films)
        {
            Host.Templates.Build("Prefabs/UI/UIAdVideoPanel", rows)!.Get<UIAdVideoPanel>()!.Show(film, Watch);
            yield return Wait.Frame;
        }
    }

    void Show(bool isWatching) => (choice.Active, waiting.Active) = (!isWatching, isWatching);

    void Watch(string url)
    {
        Host.Log.Info("UIDialogAd - ShowAd: " + url);
        (watched, watchedSince) = (url, Time.Local);
        progress.FillAmount = 0;
        if (Host.Links.Open(url))
        {
            Show(isWatching: true);
            TheSounds.MuteForAdVideo(true);
        }
        else
        {
            choice.Active = decline.Object.Active = false;
            error.InitErrorDialog("dialog_video_error", Close);
        }
    }

    /// <summary>The time counts that passed outside the game; the present waits until the player is back.</summary>
    protected override void EachStep()
    {
        if (!IsActive || !waiting.IsActiveInHierarchy)
            return;
        progress.FillAmount = (float)(Time.Local - watchedSince).TotalSeconds / WATCH_SECONDS;
        if (progress.FillAmount < 1)
            return;
        Close(ClosedType.Finished);
        onAdVideoFinished?.Invoke(ShortName(watched));
    }

    void Close(ClosedType type)
    {
        TheSounds.MuteForAdVideo(false);
        OnButtonClick(BUTTON_CANCEL);
        onCommercialDialogClosed?.Invoke(type);
    }

    /// <summary>Whoever comes back from a film doesn't lose its present by a key.</summary>
    public override bool OnConfirm()
    {
        if (!waiting.Active)
            Close(choice.Active ? ClosedType.Declined : ClosedType.Error);
        return !waiting.Active;
    }

    /// <summary>Pushed aside, it was no answer: another time there are films again.</summary>
    public override void OnCancel() => onCommercialDialogClosed?.Invoke(ClosedType.Abort);

    // The market may be left while a film plays.
    protected override void Destroyed()
    {
        TheSounds.MuteForAdVideo(false);
        base.Destroyed();
    }

    internal static string ShortName(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri) ? Path.GetFileNameWithoutExtension(uri.AbsolutePath) : "";
}
