namespace Varoland;

/// <summary>
/// The drawn person of an actor. Its front and its back view have an animator each; the one that shows says what is played, and how far
/// the actor has come moves the feet, so that they never slide.
/// </summary>
public sealed partial class Figure : Component
{
    const float BLEND_SECONDS = 0.16f;

    /// <summary>Further in one frame is no step: somebody was put there.</summary>
    const float LONGEST_STEP = 0.5f;

    /// <summary>Frames come faster than steps: between two of them nobody has stopped walking.</summary>
    const float STEP_PAUSE = 0.045f;

    /// <summary>The front or the back, and where carts hang that go the same way.</summary>
    sealed record View(SceneObject Object, Animator Animator, PuppetRenderer Renderer, SceneObject Cart);

    View front = null!;
    View back = null!;
    Art.IFigure? worn;
    PaintedLook? painted;
    bool isOutdated = true;
    Vector3 last;

    /// <summary>Who it is, before colours and hair are chosen.</summary>
    public required Art.IFigure Look { get; init; }

    /// <summary>Who it is with all that was chosen.</summary>
    public Art.IFigure Worn => worn ?? Look;

    /// <summary>How many heads the look has: hair, and what sits on it.</summary>
    public int VariationCount =>
        Look switch
        {
            Art.Look => 3,
            Art.Pug => Art.Pug.Pack.Length,
            _ => 0,
        };

    public int Variation
    {
        get;
        set => Change(ref field, value);
    }

    public Art.Mood Mood { get; set; }

    /// <summary>Comes from the street, dressed for the season.</summary>
    public bool IsGuest { get; init; }

    /// <summary>A cart on wheels stands where it was left, also when its owner turns away.</summary>
    public bool HasRollingCart { get; set; }

    /// <summary>From the figure to its cart, along x or z.</summary>
    public Vector3 CartWay { get; set; }

    /// <summary>Carries a shopping bag.</summary>
    public bool HasBag { get; set; }

    readonly Color?[] colors = new Color?[5];

    /// <summary>Gives one part of the look its colour: skin, hair, and three of clothing.</summary>
    public void SetColor(int slot, Color color)
    {
        if (slot < colors.Length)
            Change(ref colors[slot], color);
    }

    void Change<T>(ref T field, T value)
    {
        if (Replace(ref field, value))
            isOutdated = true;
    }

    protected override void Created()
    {
        (front, back) = (ViewOf(Object.Children[0]), ViewOf(Object.Children[1]));
        size = Look.Build.Size;
        // A phase by chance, so that neighbours don't move in step.
        phase = Host.ScenicRandom.NextSingle();
        standing = phase * 7;

        View ViewOf(SceneObject view)
        {
            var renderer = view.Get<PuppetRenderer>()!;
            renderer.Posing = FindPose;
            return new(view, view.Get<Animator>()!, renderer, Object.Find(FigureTemplates.CART + view.Name)!);
        }
    }

    protected override void Activated()
    {
        last = Object.Position;
        blend = 1;
        movement = null;
    }

    protected override void Destroyed()
    {
        if (worn != null)
            Host.State<Wardrobe>().TakeOff(worn);
        worn = null;
    }

    View Shown => front.Object.Active ? front : back;

    protected override void EachFrame()
    {
        Move(Shown.Animator, Host.Clock.FrameDelta);
        if (isOutdated)
            Dress();
        ShowTurn();
    }

    /// <summary>Whoever has turned after their frame began is seen so in this one, and their cart where it belongs.</summary>
    public void ShowTurn()
    {
        var renderer = Shown.Renderer;
        renderer.Look = painted;
        (renderer.Mood, renderer.IsBack, renderer.Mirrored) = (Mood, Shown == back, Object.LocalScale.X < 0);
        PlaceCart();
    }

    /// <summary>Where it looks.</summary>
    public Vector3 Way => (Object.LocalScale.X < 0 ? Vector3.UnitZ : Vector3.UnitX) * (Object.Children[1].Active ? 1 : -1);

    void PlaceCart()
    {
        if (!HasRollingCart)
            CartWay = Way;
        bool isBack = CartWay.X + CartWay.Z > 0;
        (front.Cart.Active, back.Cart.Active) = (!isBack, isBack);
        var cart = (isBack ? back : front).Cart;
        // Undo the mirroring of the figure, which the cart would inherit.
        var turn = new Vector3(CartWay.Z == 0 == Object.LocalScale.X > 0 ? 1 : -1, 1, 1);
        cart.LocalPosition = CartWay * (FigureTemplates.CART_AHEAD * size) * turn;
        cart.LocalScale = turn;
        cart.Below<CartTemplates.TurnedCart>(inactive: true)?.Turn();
    }

    void Dress()
    {
        isOutdated = false;
        var next = Look is Art.Pug ? Art.Pug.Pack[Variation] : Look;
        if (Look is Art.Look person)
        {
            person = Art.Figures.Variation(person, Math.Clamp(Variation, 0, VariationCount - 1));
            for (int i = 0; i < colors.Length; i++)
                if (colors[i] is { } color)
                    person = Art.Figures.Colored(person, i, color.ToDigits());
            next = IsGuest && SeasonManager.GetCurrentSeason() == SeasonTag.WINTER ? Art.Figures.InWinter(person) : person;
        }
        var wardrobe = Host.State<Wardrobe>();
        painted = wardrobe.Wear(next);
        if (worn != null)
            wardrobe.TakeOff(worn);
        worn = next;
    }
}
