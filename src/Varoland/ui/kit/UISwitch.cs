namespace Varoland;

/// <summary>A switch for on and off.</summary>
public sealed class UISwitch : UIComponent
{
    public const int IMAGE_TOGGLE_CROSS = 2;
    public const int IMAGE_TOGGLE_OFF = 3;
    public const int IMAGE_TOGGLE_ON = 4;

    List<Image> images = [];
    bool isOn;

    /// <summary>Listeners are added after <see cref="Init(CanvasTag, bool)"/>, which drops earlier ones.</summary>
    public event Action? OnToggleChanged;

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            Invalidate();
            OnToggleChanged?.Invoke();
        }
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        images = AllBelow<Image>(inactive: true);
        Wire(Get<Button>()!, () => IsOn = !IsOn);
        OnToggleChanged = null;
        base.Init(canvas, active);
    }

    public void Invalidate()
    {
        images[IMAGE_TOGGLE_CROSS].Object.Active = images[IMAGE_TOGGLE_OFF].Object.Active = !isOn;
        images[IMAGE_TOGGLE_ON].Object.Active = isOn;
    }
}

/// <summary>A button that says why it can't be pressed.</summary>
public sealed class UIConditionalButton : UIComponent
{
    public Button Button => field ??= Get<Button>()!;
    public Text Caption => field ??= Below<Text>(inactive: true)!;

    public void SetActive(bool active, string caption)
    {
        Button.Interactable = active;
        SetCaption(caption);
    }

    public void SetCaption(string caption) => Caption.Value = caption;
}

/// <summary>Says what unlocks a thing: a trophy or a market level.</summary>
public sealed class UIConditionLabel : UIComponent
{
    public const int TEXT_HINT = 0;
    public const int TEXT_NAME = 1;

    List<LocalizedText> texts = [];
    Image? imageIcon;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        texts = AllBelow<LocalizedText>(inactive: true);
        imageIcon = AllBelow<Image>(inactive: true).LastOrDefault();
    }

    /// <summary>Without a hint the name has the height for itself.</summary>
    bool HasHint
    {
        set
        {
            texts[TEXT_HINT].Object.Active = value;
            texts[TEXT_NAME].Object.Fill(38, value ? 15.5f : 3, 5.5f, 3);
        }
    }

    public void SetCondition(AchievableTag tag)
    {
        HasHint = true;
        if (AchievableManager.GetInstance().GetTrophy(tag, 0) is { } trophy)
            texts[TEXT_NAME].SetText(trophy.GetTitle());
        ShowIcon("Textures/UI/ui_icon_trophy");
    }

    public void SetCondition(ElementEntity entity)
    {
        HasHint = false;
        // A market that is large enough waits for its supplier.
        bool isForSupplier = entity is ShelfEntity && entity.m_MarketLevel <= GameManager.GetInstance().Market?.Level;
        texts[TEXT_NAME]
            .SetText(
                isForSupplier
                    ? LanguageManager.GetString("ui_supplier_level", ProductGroupExtensions.GetSupplierLevel(((ShelfEntity)entity).Type, 1))
                    : LanguageManager.GetString("general_market_level", entity.m_MarketLevel)
            );
        ShowIcon(isForSupplier ? "Textures/UI/Icons/truck" : "Textures/UI/ui_icon_keys");
    }

    void ShowIcon(string path)
    {
        if (imageIcon != null)
            imageIcon.Picture = SpriteLoader.GetInstance().TryGetSprite(path);
    }
}

/// <summary>A number pad whose keys report their place.</summary>
public sealed class UINumberKeyboard : Component
{
    public List<Button> Buttons { get; set; } = [];

    public event Action<int>? ButtonPressed;

    protected override void Started()
    {
        for (int i = 0; i < Buttons.Count; i++)
        {
            int id = i;
            Buttons[i].Clicked += () => ButtonPressed?.Invoke(id);
        }
    }

    public void OnKeyboardButtonPressed(int id)
    {
        Host.Log.Info($"NumberKeyboardButtonPressed: {id}");
        ButtonPressed?.Invoke(id);
    }
}

/// <summary>The test an image makes against the shape that clips it; kept with the image's mode, clipping itself is by rectangle.</summary>
public enum StencilComparison
{
    Greater = 1,
    GEqual,
    Less,
    LEqual,
    Equal,
    NotEqual,
    Always,
    Never,
}

/// <summary>An image that shows grey what can't be had yet.</summary>
public sealed class GrayScaleImage : Image
{
    public GrayScaleImage() => Grey = 1;

    public StencilComparison Comparison { get; private set; } = StencilComparison.Never;
    public bool IsGrayscale
    {
        get => Grey > 0;
        set => SetMode(value, 1, StencilComparison.Never);
    }

    public void SetMode(bool grayscale, float alpha, StencilComparison comparison)
    {
        Grey = grayscale ? 1 : 0;
        Comparison = comparison;
        Color = Color.WithAlpha(alpha);
    }
}
