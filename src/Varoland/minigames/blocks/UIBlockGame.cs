using System.Globalization;

namespace Varoland;

/// <summary>Packaging to stack: full rows are pressed flat, and each level makes room in the market's waste press.</summary>
public sealed partial class UIBlockGame : UIGame<int, int>
{
    /// <summary>What one level takes out of the press.</summary>
    public const int PACKAGE_CAPACITY = 25;

    public const int COLUMNS = 8;
    public const int BUTTON_PAUSE = 3;
    public const int BUTTON_RESUME = 4;
    public const int BUTTON_TUT_ID = 5;

    const float NOTIFICATION_ANIMATION_DURATION = 0.5f;
    const float FLIGHT_SECONDS = 0.75f;

    Button close = null!;
    Button help = null!;
    Button pause = null!;
    Button resume = null!;
    Button left = null!;
    Button right = null!;
    Button down = null!;
    Button turn = null!;
    BlockField blockField = null!;
    BlockDragArea dragArea = null!;
    UIBlockGroup preview = null!;
    Text rowsText = null!;
    Text levelText = null!;
    SceneObject pausePanel = null!;
    Bazzo bazzo = null!;
    int trashCompactorCapacity = 4;
    int compactCount;

    public BlockBoard Board { get; private set; } = null!;

    public override int GetReward() => 1;

    static Compactor? Compactor => TheFloor.Compactor;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        (dragArea.Clicked, dragArea.Dragged) = (RotateCurrentBlock, OnDrag);
        Wire(close, () => OnClick(BUTTON_CANCEL));
        Wire(help, () => OnClick(BUTTON_TUT_ID));
        Wire(pause, () => OnClick(pausePanel.Active ? BUTTON_RESUME : BUTTON_PAUSE));
        Wire(resume, () => OnClick(BUTTON_RESUME));
        Wire(left, MoveCurrentBlockLeft);
        Wire(right, MoveCurrentBlockRight);
        Wire(down, MoveCurrentBlockDown);
        Wire(turn, RotateCurrentBlock);
    }

    // ---- a game ----

    /// <summary>It takes as long as it takes.</summary>
    public override void StartGame(int[]? args, float time, bool runInBackground) => base.StartGame(args, 0, runInBackground);

    /// <summary>What it was started with is the number of columns.</summary>
    protected override void OnStart()
    {
        int columns = Args is [var wanted, ..] ? wanted : COLUMNS;
        if (Compactor is { } compactor)
            trashCompactorCapacity = Math.Max(1, compactor.Capacity / PACKAGE_CAPACITY);
        Board = new(columns, blockField.GetRows(columns), Host.Random);
        blockField.Begin(Board);
        preview.Show(Board.Next, PreviewSize);
        compactCount = streak = 0;
        isPressing = false;
        SetPausePanel(false);
        ShowRows();
        ShowLevel();
        bazzo.Greet();
        PlayMusic(SoundTag.MUSIC_WASTEPRESS_GAME);
        StopRoutines();
        CountDown(base.OnStart);
    }

    float PreviewSize => Math.Min(blockField.BlockSize, 46);

    void ShowRows() => rowsText.Value = Board.RowsToNextLevel.ToString(CultureInfo.CurrentCulture);

    /// <summary>Once the press is empty, the player goes on for the record.</summary>
    void ShowLevel() =>
        levelText.Value =
            Board.Level > trashCompactorCapacity
                ? Board.Level.ToString(CultureInfo.CurrentCulture)
                : $"{Board.Level} / {trashCompactorCapacity}";

    /// <summary>Not before the player wants it.</summary>
    public override void ResumeGame()
    {
        if (!pausePanel.Active)
            base.ResumeGame();
    }

    // ---- its end ----

    protected override void OnEnd(bool success)
    {
        base.OnEnd(success);
        StopRoutines();
        Conclude(success, Currency.SCORE_MINI_GAME_2, Board.RowsCleared);
        if (compactCount > 0)
            TheAchievables.Increment(AchievableTag.TROPHY_COMPACTOR, compactCount);
    }

    /// <summary>The pile has reached the top, or the player has had enough.</summary>
    void Finish(bool showFailure)
    {
        int level = Board.Level;
        OnEnd(level > 0);
        TheGame.Market?.UI_ADAPTER.SetBlockGameVisibility(false, 0, COLUMNS);
        if (level > 0)
            TheSounds.Play(SoundTag.FX_WASTEPRESS_WIN_TILE);
        else if (!showFailure)
            return;
        bool isEmptied = level >= trashCompactorCapacity;
        TheDialogs.CreateBlockGameDialog(
            level > 0 ? UIDialogMiniGame.TYPE_REWARD : UIDialogMiniGame.TYPE_FAILED,
            level,
            (_, _) =>
            {
                if (!isEmptied)
                    ShowCompactor();
            },
            cancelable: false
        );
        // The dialog only tells of it. Each level takes out its part, however full the press was.
        Compactor?.SetSaturation(Compactor.Saturation - (float)level / trashCompactorCapacity);
        if (isEmptied)
            TheDialogs.ShowPresentDialog([new(Currency.BOOSTER_1, 1)], (_, _) => ShowCompactor());
    }

    public override void Quit() => Finish(showFailure: false);

    void ShowCompactor()
    {
        if (Compactor is { } compactor)
            TheUI?.CameraController?.Show(compactor, CameraController.ZoomHalf);
    }

    // ---- buttons ----

    protected override void OnClick(int id)
    {
        base.OnClick(id);
        switch (id)
        {
            case BUTTON_CANCEL:
                AskToQuit("dialog_block_game_cancel_message", Quit);
                break;
            case BUTTON_TUT_ID:
                ShowHelp(SlideShowTag.TRASH_COMPACTOR);
                break;
            case BUTTON_PAUSE:
                SetPausePanel(true);
                break;
            case BUTTON_RESUME:
                SetPausePanel(false);
                break;
        }
    }

    void SetPausePanel(bool active)
    {
        pausePanel.Active = active;
        if (active)
            PauseGame();
        else
            ResumeGame();
    }
}
