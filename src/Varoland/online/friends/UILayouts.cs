namespace Varoland;

/// <summary>Several faces of one place, of which one shows: the children, in order.</summary>
public sealed class UILayouts : Component
{
    public int Shown
    {
        get;
        set
        {
            field = value;
            foreach (var (i, layout) in Object.Children.Index())
                layout.Active = i == value;
        }
    } = -1;
}

/// <summary>What stands where an answer of the server is still to come: a ring that turns, or why nothing came.</summary>
public sealed class UIAnswer : Component
{
    /// <summary>The player wants to ask again.</summary>
    public event Action? Retried;

    public bool IsWaiting { get; private set; }
    public bool HasFailed { get; private set; }

    public void Wait() => Show(waiting: true, failed: false);

    public void Fail() => Show(waiting: false, failed: true);

    public void End() => Show(waiting: false, failed: false);

    protected override void Created()
    {
        Below<Button>(inactive: true)!.OnTap(() => Retried?.Invoke());
        End();
    }

    void Show(bool waiting, bool failed)
    {
        (IsWaiting, HasFailed) = (waiting, failed);
        Object.Child(0)!.Active = waiting;
        Object.Child(1)!.Active = failed;
    }
}

/// <summary>Says that this page needs an account, and leads to where there is one.</summary>
public sealed class UISignInFirst : Component
{
    protected override void Created() =>
        Below<Button>(inactive: true)!
            .OnTap(static () => GameManager.GetInstance().Market?.UI_ADAPTER.SocialMenu?.SetCurrentTab(UISocialMenu.TAB_ACCOUNT, 0));
}
