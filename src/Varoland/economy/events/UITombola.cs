namespace Varoland;

/// <summary>The tombola: a wheel over the market that draws a winner, then a ticket in the head-up display that tells who it is.</summary>
public sealed class UITombola : UIComponent
{
    UITombolaWheel m_Wheel = null!;
    UITombolaTicket? m_Ticket;

    public event Action? OnSpinCompletedEvent;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        m_Wheel = Below<UITombolaWheel>(inactive: true)!;
        m_Wheel.Init();
        m_Wheel.OnSpinCompleted += () => OnSpinCompletedEvent?.Invoke();
        m_Ticket = UI.GetInstance()?.Find<UIMarketMain>()?.TombolaTicket;
        base.Init(canvas, active);
    }

    /// <summary>The wheel wants to be turned.</summary>
    public void ChooseWinner()
    {
        Show(wheel: true, ticket: false);
        m_Wheel.Show();
    }

    public void SetWinner(Customer customer)
    {
        m_Ticket?.SetCustomer(customer);
        Show(wheel: false, ticket: true);
        m_Ticket?.Show();
    }

    public void HideTicket() => Show(wheel: false, ticket: false);

    // The dusk goes with the wheel: the winner has to be found behind it.
    void Show(bool wheel, bool ticket)
    {
        Content.Child(0)!.Active = m_Wheel.Object.Active = wheel;
        m_Ticket.Alive()?.IsWanted = ticket;
    }
}

/// <summary>Turns when it is pressed. Who wins is decided elsewhere, once it stands still.</summary>
public sealed class UITombolaWheel : Component
{
    public const string ANIM_TRIGGER_SHOW = "Show";
    public const string ANIM_TRIGGER_SPIN = "Spin";
    const float FAST_SECONDS = 3;
    const float FAST_DEGREES = 1000;
    const float SLOW_SECONDS = 2;
    const float SLOW_DEGREES = 400;
    const float REST_SECONDS = 1;
    const int MORE_DEGREES = 150;

    Animator? m_Animator;
    SceneObject m_ImageCircle = null!;
    SceneObject m_Label = null!;

    public event Action? OnSpinCompleted;

    public bool IsSpinning { get; private set; }

    public void Init()
    {
        m_Animator = Below<Animator>(inactive: true);
        m_ImageCircle = Object.Find("Circle", inactive: true)!;
        m_Label = Object.Find("Label", inactive: true)!;
        foreach (var button in AllBelow<Button>(inactive: true))
        {
            button.ClearListeners();
            button.Clicked += OnButtonClick;
        }
    }

    public void Show()
    {
        IsSpinning = false;
        m_Label.Active = true;
        Turn(0);
        m_Animator?.SetTrigger(ANIM_TRIGGER_SHOW);
    }

    void OnButtonClick()
    {
        if (IsSpinning)
            return;
        IsSpinning = true;
        m_Label.Active = false;
        m_Animator?.SetTrigger(ANIM_TRIGGER_SPIN);
        SoundManager.GetInstance().Play(SoundTag.FX_EVENT_TOMBOLA_WHEEL);
        StartRoutine(SpinRoutine());
    }

    /// <summary>Faster and faster, then slower and slower.</summary>
    IEnumerator<Wait> SpinRoutine()
    {
        for (float time = 0; time < FAST_SECONDS; time += Time.Step)
        {
            Turn(FAST_DEGREES * MathF.Pow(time / FAST_SECONDS, 2));
            yield return Wait.Step;
        }
        float seconds = SLOW_SECONDS + Host.Random.NextSingle(),
            way = SLOW_DEGREES + Host.Random.Next(MORE_DEGREES);
        for (float time = 0; time < seconds; time += Time.Step)
        {
            Turn(FAST_DEGREES + way * MathF.Sqrt(time / seconds));
            yield return Wait.Step;
        }
        yield return Wait.Seconds(REST_SECONDS);
        IsSpinning = false;
        OnSpinCompleted?.Invoke();
    }

    void Turn(float degrees) => m_ImageCircle.LocalAngles = new(0, 0, -degrees % 360);
}

/// <summary>Describes the winner whom the player is looking for.</summary>
public sealed class UITombolaTicket : Component
{
    public const string ANIM_TRIGGER_SHOW = "Show";

    /// <summary>Somebody is looked for.</summary>
    public bool IsWanted
    {
        get;
        set => Object.Active = field = value;
    }

    public void SetCustomer(Customer customer)
    {
        Object.Find("Name", inactive: true)!.Get<Text>()!.Value = customer.Name.ToCapitals();
        PictureOf("Age").Picture = Find("age_group_" + customer.AgeGroup);
        PictureOf("Gender").Picture = Find(customer.IsMale ? "male" : "female");
        if (customer.Entity.Colors is { Count: > ActorAvatar.COLOR_HAIR } colors && colors[ActorAvatar.COLOR_HAIR].Count > 0)
            PictureOf("Hair").Color = colors[ActorAvatar.COLOR_HAIR].Values[0];

        Image PictureOf(string name) => Object.Find(name, inactive: true)!.Below<Image>(inactive: true)!;
        static Picture? Find(string icon) => SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_" + icon);
    }

    public void Show() => Below<Animator>()?.SetTrigger(ANIM_TRIGGER_SHOW);
}
