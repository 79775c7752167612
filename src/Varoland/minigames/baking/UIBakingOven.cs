namespace Varoland;

/// <summary>An oven with its door, its two lamps and its dial. Through the glass the dough can be seen to rise and to brown.</summary>
public sealed partial class UIBakingOven : UIComponent
{
    const string PICTURES = "Textures/Baking/Baking_";
    const string GOODS = "Batch_g3_i{0}_v{1}_{2}";

    /// <summary>So often it calls while its tray is just right.</summary>
    const float PING_SECONDS = 1;
    const float BURN_SECONDS = 0.4f;

    static readonly float[] SWITCH_ROTATION = [62, 0, -62];
    static readonly string[] STATES = ["raw", "baked", "burnt"];

    Image door = null!;
    Image scale = null!;
    Image statusLamp = null!;
    Image powerLamp = null!;
    Button doorButton = null!;
    Button control = null!;
    SceneObject knob = null!;
    SceneObject inside = null!;
    SceneObject batch = null!;
    SceneObject glow = null!;
    SceneObject warning = null!;
    readonly List<Image> goods = [];
    readonly List<CanvasGroup> veils = [];
    BakingLight shownLight;
    float untilPing;

    public BakingOven Oven { get; } = new();

    /// <summary>Tells whether what was taken out is good.</summary>
    public Action<UIBakingOven, bool>? BakingCompleted { get; set; }

    /// <summary>Where trays go in, in window pixels.</summary>
    public Vector3 Mouth => new(door.Object.Rect!.World.Center, 0);

    bool IsJustRight => Oven.Light == BakingLight.GREEN && !Oven.IsOverBaked;

    internal static Picture? Art(string name) => SpriteLoader.GetInstance().TryGetSprite(PICTURES + name);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(doorButton, OnDoor);
        Wire(control, OnControl);
        Show();
    }

    // ---- what the hand does ----

    public bool Fill(int product, int variation)
    {
        if (!Oven.Fill(variation))
            return false;
        foreach (var (image, state) in goods.Zip(STATES))
            image.Picture = SpriteLoader
                .GetInstance()
                .TryGetProductSprite(string.Format(GOODS, product, variation + 1, state), ProductGroup.BACKERY, product);
        TheSounds.Play(SoundTag.FX_BAKING_CLOSE);
        TheSounds.Play(SoundTag.FX_BAKING_BAKING);
        Show();
        Bounce();
        return true;
    }

    /// <summary>Before its time the door stays closed.</summary>
    public void OnDoor()
    {
        if (!Oven.TryOpen(out bool isGood))
            return;
        TheSounds.Play(SoundTag.FX_BAKING_OPEN);
        Show();
        Bounce();
        BakingCompleted?.Invoke(this, isGood);
    }

    public void OnControl()
    {
        if (!Oven.Switch())
            return;
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        ShowHeat(animated: true);
    }

    /// <summary>The dial stands wrong for what is held before the oven.</summary>
    public void Warn(bool isWrong) => warning.Active = isWrong;

    public void Clear()
    {
        Oven.Clear();
        Show();
    }

    // ---- what the eye sees ----

    public void Run(float seconds)
    {
        Oven.Run(seconds);
        if (Oven.IsBaking)
            ShowGoods();
        if (Oven.Light != shownLight)
        {
            ShowLamps();
            untilPing = 0;
            if (Oven.Light == BakingLight.RED)
            {
                TheSounds.Play(SoundTag.FX_UI_NOTIFICATION_ERROR);
                EffectManager.GetInstance().CreateEffect(EffectTag.BAKE_SMOKE, default, inside, 3).Play();
            }
        }
        if (!IsJustRight || (untilPing -= seconds) > 0)
            return;
        untilPing = PING_SECONDS;
        TheSounds.Play(SoundTag.FX_BAKING_DONE);
        Bounce();
    }

    void Show()
    {
        door.Picture = Art(Oven.IsBaking ? "oven_door_closed" : "oven_door_opened");
        inside.Active = Oven.IsBaking;
        ShowLamps();
        ShowHeat(animated: false);
        if (Oven.IsBaking)
            ShowGoods();
    }

    void ShowLamps()
    {
        shownLight = Oven.Light;
        bool isDone = shownLight is BakingLight.GREEN or BakingLight.RED;
        statusLamp.Picture = Art($"oven_lamp_{(isDone ? (int)shownLight : 0)}");
        powerLamp.Picture = Art($"oven_lamp_{(shownLight == BakingLight.NONE ? 0 : 1)}");
        glow.Active = IsJustRight;
    }

    void ShowHeat(bool animated)
    {
        scale.Picture = Art($"control_{Oven.Level}");
        float from = knob.LocalAngles.Z,
            to = SWITCH_ROTATION[Oven.Level - 1];
        if (from > 180)
            from -= 360;
        knob.StopTweens();
        knob.Tween(animated ? 0.2f : 0, t => knob.LocalAngles = new(0, 0, float.Lerp(from, to, t)), "easeOutBack");
    }

    /// <summary>First it rises, then it browns; what stays in too long turns black.</summary>
    void ShowGoods()
    {
        float done = Oven.Doneness,
            risen = 1 - MathF.Pow(1 - Math.Min(1, done), 2);
        // The dough swells and sinks a little while it rises.
        float breath = done < 1 ? 0.025f * MathF.Sin(Oven.BakingTime * 5) : 0;
        batch.LocalScale = new(0.8f + 0.24f * risen - breath, 0.58f + 0.5f * risen + breath, 1);
        veils[1].Alpha = Math.Clamp((done - 0.35f) / 0.6f, 0, 1);
        // As long as the lamp is green, it looks good to eat.
        veils[2].Alpha = Oven.IsOverBaked ? Math.Min(1, veils[2].Alpha + Time.Delta / BURN_SECONDS) : 0.3f * Math.Max(0, done - 1);
    }

    void Bounce()
    {
        var body = Content;
        body.StopTweens();
        body.Tween(0.32f, t =>
        {
            var (x, y) = global::Art.Motion.Land(t);
            body.LocalScale = new(1 + (x - 1) * 0.4f, 1 + (y - 1) * 0.4f, 1);
        });
    }
}
