namespace Varoland;

/// <summary>Offers sponsored films. One opens in the browser, and a player who took the time to see it gets a present.</summary>
public sealed class UIDialogAD : UIDialog
{
    public enum ClosedType
    {
        Finished,
        Abort,
        Declined,
        Error,
    }

    const float WatchSeconds = 30;

    SceneObject choice = null!;
    SceneObject waiting = null!;
    SceneObject rows = null!;
    Image progress = null!;
    Action<string>? onAdVideoFinished;
    Action<ClosedType>? onCommercialDialogClosed;
    string watched = "";
    DateTime watchedSince;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        (choice, waiting) = (Object.Find("Choice", true)!, Object.Find("Waiting", true)!);
        Object.Find("Error", true)!.Active = false;
        rows = choice.Find("Films")!.Find("Content")!;
        progress = waiting.Below<Image>(inactive: true, name: "Progress")!;
        Wire("Decline", () => Close(ClosedType.Declined));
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
            var row = Host.Templates.Build("Prefabs/UI/UIAdVideoPanel", rows)!;
            row.Below<Text>(inactive: true)!.Value = film.Title ?? "";
            row.Get<Button>()!.Clicked += () => Watch(film.Url ?? "");
            // Without a picture of its own it keeps that of all films.
            if (!string.IsNullOrEmpty(film.ThumbnailUrl))
                WebImageLoader.LoadInto(this, [row.Below<Image>(inactive: true, name: "Thumbnail")!], film.ThumbnailUrl, static _ => { });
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
            SoundManager.GetInstance().MuteForAdVideo(true);
        }
        else
        {
            choice.Active = false;
            Below<UIDialogAdError>(inactive: true)!.InitErrorDialog("dialog_video_error", Close);
        }
    }

    /// <summary>The time counts that passed outside the game; the present waits until the player is back.</summary>
    protected override void EachStep()
    {
        if (!IsActive || !waiting.IsActiveInHierarchy)
            return;
        progress.FillAmount = (float)(Time.Local - watchedSince).TotalSeconds / WatchSeconds;
        if (progress.FillAmount < 1)
            return;
        Close(ClosedType.Finished);
        onAdVideoFinished?.Invoke(ShortName(watched));
    }

    void Close(ClosedType type)
    {
        SoundManager.GetInstance().MuteForAdVideo(false);
        OnButtonClick(BUTTON_CANCEL);
        onCommercialDialogClosed?.Invoke(type);
    }

    /// <summary>Pushed aside, it was no answer: another time there are films again.</summary>
    public override void OnCancel() => onCommercialDialogClosed?.Invoke(ClosedType.Abort);

    // The market may be left while a film plays.
    protected override void Destroyed()
    {
        SoundManager.GetInstance().MuteForAdVideo(false);
        base.Destroyed();
    }

    internal static string ShortName(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri) ? Path.GetFileNameWithoutExtension(uri.AbsolutePath) : "";
}
