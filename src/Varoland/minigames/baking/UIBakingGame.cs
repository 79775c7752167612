using System.Globalization;

namespace Varoland;

/// <summary>A minute of baking: each tray wants its heat and has its time, and what comes out well is packed for the shelves.</summary>
public sealed partial class UIBakingGame : UIGame<int, int>
{
    public const int MAX_OVEN_COUNT = 6;
    public const int DURATION = 60;
    public const int BUTTON_TUT_ID = -2;

    /// <summary>So near an oven takes a tray, in canvas units.</summary>
    const float OVEN_SNAP_DISTANCE_THRESHOLD = 105;

    const float NOTIFICATION_ANIMATION_DURATION = 1;
    const float NOTIFICATION_RISE = 50;
    const float FLIGHT_SECONDS = 0.5f;

    const int PLATE_COUNT = 3;
    const float WANTED_SIZE = 1.2f;

    readonly List<UIBakingOven> ovens = [];
    readonly List<UIBakingPlate> plates = [];
    readonly List<Image> legend = [];
    UITimer timer = null!;
    UICounterBar counterBar = null!;
    Image packIcon = null!;
    Button close = null!;
    Button help = null!;
    UIBakingOven? latestSnappedOven;
    int counter;
    int streak;

    /// <summary>Good packages of this game.</summary>
    public int Counter
    {
        get => counter;
        private set => counterBar.Value = counter = value;
    }

    public int OvenCount => Args is [var count, ..] ? count : MAX_OVEN_COUNT;
    public int ProductIndex => Args is [_, var product, ..] ? product : 1;

    public override int GetReward() => 0;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        foreach (var oven in ovens)
            oven.BakingCompleted = OnBakingCompleted;
        foreach (var plate in plates)
            (plate.Dragged, plate.Dropped) = (OnPlateDragged, OnPlateDropped);
        Wire(close, () => OnClick(BUTTON_CANCEL));
        Wire(help, () => OnClick(BUTTON_TUT_ID));
    }

    // ---- a game ----

    /// <summary>Started with the number of ovens and the product.</summary>
    public override void StartGame(int[]? args, float time, bool runInBackground)
    {
        Args = args;
        StopRoutines();
        OnReset();
        timer.Time = DURATION;
        var sprites = SpriteLoader.GetInstance();
        foreach (var (i, image) in legend.Index())
            image.Picture = sprites.TryGetProductSprite(
                IDFactory.GetBakingProductIconId(ProductIndex, i + 1),
                ProductGroup.BACKERY,
                ProductIndex
            );
        packIcon.Picture = sprites.TryGetPackageSprite(ProductGroup.BACKERY, ProductIndex);
        foreach (var plate in plates)
            plate.Init(ProductIndex);
        foreach (var (i, oven) in ovens.Index())
            oven.Object.Active = i < OvenCount;
        TrackingManager.GetInstance().LogScreen(ScreenName.BAKINGGAME);
        PlayMusic(SoundTag.MUSIC_BAKING_GAME);
        CountDown(() => base.StartGame(args, DURATION, false));
    }

    protected override void OnReset()
    {
        base.OnReset();
        foreach (var oven in ovens)
            oven.Clear();
        streak = 0;
        Counter = 0;
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (!IsActive || !IsRunning || IsPaused)
            return;
        foreach (var oven in ovens)
            oven.Run(Time.Delta);
        HearKeys();
    }

    /// <summary>Beside the mouse, each oven answers to its number: a full one opens, an empty one changes its heat.</summary>
    void HearKeys()
    {
        for (int i = 0; i < OvenCount; i++)
        {
            if (!Host.Keyboard.WasPressed(Key.D1 + i) && !Host.Keyboard.WasPressed(Key.Pad1 + i))
                continue;
            if (ovens[i].Oven.IsBaking)
                ovens[i].OnDoor();
            else
                ovens[i].OnControl();
        }
    }

    protected override void OnTimerPeriod(float time, float duration)
    {
        base.OnTimerPeriod(time, duration);
        timer.Time = DURATION - (int)time;
    }

    // ---- trays ----

    void OnPlateDragged(UIBakingPlate plate)
    {
        Advise(null);
        latestSnappedOven = null;
        if (!IsRunning)
            return;
        float Distance(UIBakingOven oven) => Vector3.Distance(oven.Mouth, plate.TargetPosition) / Host.Canvases.PixelsPerUnit;
        if (ovens.FindAll(static o => o.Object.Active).MinBy(Distance) is { } oven && Distance(oven) < OVEN_SNAP_DISTANCE_THRESHOLD)
        {
            latestSnappedOven = oven;
            plate.TargetPosition = oven.Mouth;
        }
        Advise(plate);
    }

    /// <summary>Before a tray burns, it can be seen which heat it wants, and whether the oven has it.</summary>
    void Advise(UIBakingPlate? plate)
    {
        foreach (var (i, image) in legend.Index())
            image.Object.Parent!.LocalScale = Vector3.One * (plate?.Variation == i ? WANTED_SIZE : 1);
        latestSnappedOven?.Warn(plate != null && !latestSnappedOven.Oven.IsBaking && latestSnappedOven.Oven.Level != plate.Variation + 1);
    }

    void OnPlateDropped(UIBakingPlate plate)
    {
        Advise(null);
        if (IsRunning && latestSnappedOven?.Fill(ProductIndex, plate.Variation) == true)
            plate.Refill();
        latestSnappedOven = null;
    }

    void OnBakingCompleted(UIBakingOven oven, bool isGood)
    {
        if (!isGood)
        {
            streak = 0;
            TheSounds.Play(SoundTag.FX_BAKING_BURNED);
            EffectManager.GetInstance().CreateEffect(EffectTag.BAKE_SMOKE, oven.Mouth, Content, 3).Play();
            return;
        }
        TheSounds.Play(SoundTag.FX_BAKING_PACKAGE, pitch: SoundManager.PitchInRow(streak++));
        counter++;
        Pack(oven.Mouth);
        var rise = new Vector3(0, NOTIFICATION_RISE * Host.Canvases.PixelsPerUnit, 0);
        var from = oven.Mouth + rise;
        var gain = ShowGain("+1", from);
        gain.Tween(NOTIFICATION_ANIMATION_DURATION, t => gain.Position = from + rise * t, ended: gain.Destroy);
    }

    /// <summary>The package flies to where they are counted.</summary>
    void Pack(Vector3 from)
    {
        var pack = Building.Rect(
            "Pack",
            80,
            80,
            new Image
            {
                Picture = packIcon.Picture,
                KeepAspect = true,
                IsPointerTarget = false,
            }
        );
        Content.Add(pack);
        pack.Position = from;
        pack.ScaleTo(Vector3.Zero, Vector3.One, 0.26f);
        pack.Tween(
            FLIGHT_SECONDS,
            t =>
            {
                var bend = new Vector3(-160, 60, 0) * (2 * t * (1 - t)) * Host.Canvases.PixelsPerUnit;
                pack.Position = Vector3.Lerp(from, packIcon.Object.Position, t) + bend;
            },
            "easeInQuad",
            0.3f,
            () =>
            {
                pack.Destroy();
                counterBar.Value = counter;
                counterBar.Object.Swell();
                EffectManager
                    .GetInstance()
                    .CreateEffect(streak > 2 ? EffectTag.STAR_ROTATE : EffectTag.SPARKLES, default, packIcon.Object, 0)
                    .Play();
            }
        );
    }

    // ---- its end ----

    protected override void OnEnd(bool success)
    {
        base.OnEnd(success);
        StopRoutines();
        Conclude(success, Currency.SCORE_MINI_GAME_1, Counter);
        // What was packed is the player's, however the game ends.
        CashManager.DoTransaction(ProductGroupExtensions.GetPackageCurrency(ProductGroup.BACKERY, ProductIndex), Counter, false);
    }

    protected override void OnTimerExpiration(float time, float duration)
    {
        base.OnTimerExpiration(time, duration);
        TrackingManager.GetInstance().LogEvent(TrackingCategory.BAKINGGAME, TrackingAction.PLAYED, TrackingLabel.PACKAGES, Counter);
        Finish(isLeft: false);
    }

    void Finish(bool isLeft)
    {
        var (packages, product) = (Counter, ProductIndex);
        TheGame.Market?.UI_ADAPTER.SetBakingGameVisibility(false, product, MAX_OVEN_COUNT);
        // The reward of the lesson wants to be seen, and the station's wheel would hide it.
        bool isLearnt = packages > 0 && TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_BAKING_STATION, 1);
        if (packages == 0 && isLeft)
            Return();
        else
            TheDialogs.CreateBakingGameDialog(
                packages > 0 ? UIDialogMiniGame.TYPE_REWARD : UIDialogMiniGame.TYPE_FAILED,
                product,
                packages,
                (_, _) =>
                {
                    if (!isLearnt)
                        Return();
                },
                cancelable: false
            );

        static void Return()
        {
            if (TheFloor.BakingStation is { } station)
                Selector.GetInstance().ChangeSelection(station, Grip.TOUCH, false);
        }
    }

    protected override void OnClick(int id)
    {
        base.OnClick(id);
        if (id == BUTTON_CANCEL)
            AskToQuit("dialog_baking_game_cancel_message", Quit);
        if (id == BUTTON_TUT_ID)
            ShowHelp(SlideShowTag.BAKING_STATION);
    }

    public override void Quit()
    {
        OnEnd(false);
        Finish(isLeft: true);
    }
}
