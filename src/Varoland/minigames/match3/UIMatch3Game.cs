namespace Varoland;

/// <summary>Goods to swap: a player who reaches the goal before the moves run out gets the product that was ordered.</summary>
public sealed partial class UIMatch3Game : UIGame<int, int>
{
    public const float EFFECT_INTERVAL_SECONDS = 3.5f;
    public const float HINT_INTERVAL_SECONDS = 6.5f;
    public const int SCORE_PER_MATCH_ITEM = 20;
    public const int BUTTON_HELP = 1;
    const float START_DELAY = 0.1f;
    const int FEW_STEPS = 3;
    const string PICTURES = "Textures/Games/Match3_";

    /// <summary>Other things to swap, for players who find them.</summary>
    const string GEMS = PICTURES + "gem_";

    Button close = null!;
    Button done = null!;
    Button help = null!;
    Grid gridLayout = null!;
    SceneObject tray = null!;
    Image goalIcon = null!;
    Text textSteps = null!;
    UICounterBar scoreBar = null!;
    UICounterBar scoreLevel = null!;
    Quilla avatar = null!;
    Match3Board board = null!;
    Match3Field? playField;
    double latestEffectIntervalTime;
    double latestHintIntervalTime;
    int combo;
    int steps;
    int score;
    bool isPendingCancel;

    public Match3Level Level { get; private set; } = new();

    public int Steps
    {
        get => steps;
        private set
        {
            steps = value;
            textSteps.Value = value.ToString(System.Globalization.CultureInfo.CurrentCulture);
            textSteps.Color = value <= FEW_STEPS ? Kit.Rose : Kit.Ink;
        }
    }

    public int Score
    {
        get => score;
        private set => scoreBar.Value = score = value;
    }

    static int WonOrders => (int)(TheAchievables.GetTrophies(AchievableTag.TROPHY_ORDERING_TERMINAL).LastOrDefault()?.Value ?? 0);

    public override int GetReward() => 0;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(close, () => OnClick(BUTTON_CANCEL));
        Wire(done, () => OnClick(BUTTON_CANCEL));
        Wire(help, () => OnClick(BUTTON_HELP));
    }

    // ---- a game ----

    protected override void OnStart()
    {
        base.OnStart();
        latestEffectIntervalTime = latestHintIntervalTime = Time.Now;
        Level = new()
        {
            Product = Args is [var group, var index, ..] ? new((ProductGroup)group, index) : null,
            Kindness = Match3Level.GetKindness(WonOrders),
        };
        StartRoutine(SetLevel());
        PlayMusic(SoundTag.MUSIC_MATCH3_GAME);
        TheSounds.Play(SoundTag.FX_UI_OPEN);
        avatar.SetTrigger(Quilla.TRIGGER_GREETING);
    }

    protected override void OnReset()
    {
        base.OnReset();
        ClearSelection();
        combo = 0;
        Score = 0;
        ShowWayOut(isWon: false);
    }

    /// <summary>Who has won doesn't give up by leaving.</summary>
    void ShowWayOut(bool isWon) => (close.Object.Active, done.Object.Active) = (!isWon, isWon);

    IEnumerator<Wait> SetLevel()
    {
        scoreLevel.Value = Level.Score;
        Steps = Level.Steps;
        board = new(Level.Columns, Level.Rows, Level.TypeCount, Host.Random) { Kindness = Level.Kindness };
        var cells = gridLayout.Object;
        while (cells.Children.Count < board.Count)
            Host.Templates.Build("Prefabs/UI/Match3Item", cells);
        for (int i = cells.Children.Count - 1; i >= board.Count; i--)
            cells.Child(i)!.DestroyNow();
        var items = cells.Children.Select(static c => c.Get<Match3Item>()!).ToList();
        var pictures = GetPictures();
        foreach (var (item, cell) in items.Zip(board.Cells))
            Prepare(item, cell, pictures);
        playField = new(this, board, items, OnMatchEvent, OnUpdateCompleteEvent);
        yield return Wait.Seconds(START_DELAY);
        playField.Shuffle();
    }

    /// <summary>What goes well with the order, then the bomb and the prism.</summary>
    IReadOnlyList<Picture?> GetPictures()
    {
        var sprites = SpriteLoader.GetInstance();
        var packs = ContentReader.Read<Match3TypePack>("Scriptables/Match3");
        var pack = packs.FirstOrDefault(p => p.Contains(Level.Product)) ?? packs.Random()!;
        IEnumerable<Picture?> goods = EasterEggs.GetInstance().IsActive(EasterEggTag.MATCH_3_ICONS_1)
            ? Enumerable.Range(1, Level.TypeCount).Select(i => sprites.TryGetSprite(GEMS + i))
            : pack.Data.Take(Level.TypeCount).Select(sprites.TryGetProductUISprite);
        return [.. goods, sprites.TryGetSprite(PICTURES + "bomb"), sprites.TryGetSprite(PICTURES + "prism")];
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (!IsActive || !IsRunning || playField == null)
            return;
        if (Time.Now - latestEffectIntervalTime > EFFECT_INTERVAL_SECONDS)
        {
            latestEffectIntervalTime = Time.Now;
            playField.OnEffectUpdate();
        }
        if (Time.Now - latestHintIntervalTime <= HINT_INTERVAL_SECONDS)
            return;
        latestHintIntervalTime = Time.Now;
        playField.OnHintUpdate();
    }

    void OnUpdateCompleteEvent()
    {
        if (Steps == 0)
            OnEnd(Score >= Level.Score);
    }

    protected override void OnEnd(bool success)
    {
        base.OnEnd(success);
        Conclude(success, Currency.SCORE_MINI_GAME_3, Score);
        playField?.Stop();
        playField?.Hide();
        if (isPendingCancel)
        {
            isPendingCancel = false;
            return;
        }
        var product = Level.Product ?? new();
        TheDialogs.CreateMatch3GameDialog(
            success ? UIDialogMiniGame.TYPE_REWARD : UIDialogMiniGame.TYPE_FAILED,
            product.Type,
            product.Index,
            (_, _) =>
            {
                Selector.GetInstance().Clear(false);
                if (success && TheFloor.GetShelves(product).Random() is { } shown)
                    TheUI?.CameraController?.Show(shown, CameraController.ZoomFocus);
            },
            cancelable: false,
            reward: TheFloor.GetShelves(product).Sum(s => s.GetCapacity(product.Index) - s.Amount),
            score: Score,
            goal: Level.Score
        );
        // The dialog only tells of it.
        if (success)
            TheGame.Market?.Observer.OnOrderingTerminalEvent(product);
        Hide();
    }

    static void Hide() => TheGame.Market?.UI_ADAPTER.SetMatch3GameVisibility(false, 0, []);

    // ---- buttons ----

    protected override void OnClick(int id)
    {
        base.OnClick(id);
        if (id == BUTTON_CANCEL && HasWon)
            Quit();
        else if (id == BUTTON_CANCEL)
            AskToQuit("dialog_match3_game_cancel_message", Quit);
        if (id == BUTTON_HELP)
            ShowHelp(SlideShowTag.ORDERING_TERMINAL);
    }

    /// <summary>Who has reached the goal may stop, also by closing the window.</summary>
    bool HasWon => IsRunning && Score >= Level.Score;

    public override void Quit()
    {
        if (HasWon)
        {
            OnEnd(true);
            return;
        }
        isPendingCancel = true;
        OnEnd(false);
        Hide();
    }
}
