namespace Varoland;

/// <summary>
/// Hangs the signs of the floor: each over its owner, but off the others, off the faces of people who stand, and below the bar at the
/// window's top. A sign leaves its place only for one that is plainly better, and glides there.
/// </summary>
public sealed class SignKeeper : Component
{
    /// <summary>Each sign looks around once in so many frames.</summary>
    const int FRAMES_PER_ROUND = 12;

    const float GLIDE_SPEED = 7;
    const float FACE_HEIGHT = 0.8f;
    const float FACE_RADIUS = 0.24f;

    // Places are compared by cost: per unit of distance, and for each kind of thing that the sign would cover.
    const float WAY_COST = 0.35f;
    const float SIGN_COST = 4;
    const float FACE_COST = 2;

    /// <summary>So much better must a place be to move there.</summary>
    const float CALM = 0.3f;

    /// <summary>A sign that has moved hangs still for so long.</summary>
    const float REST_SECONDS = 1.5f;

    /// <summary>A tap so long after a sign has gone was still meant for it.</summary>
    const float LOST_SECONDS = 0.5f;

    /// <summary>So soon after a tap on a sign the next one is meant for another.</summary>
    const float COLLECTING_SECONDS = 1;

    /// <summary>Who stands no further apart is a group, and says things once.</summary>
    const float GROUP_RADIUS = 1.6f;

    /// <summary>Of the owner must show below the bar, or else its sign goes, too.</summary>
    const float LEAST_SEEN = 0.2f;

    /// <summary>So far below its place a sign still hangs over what it speaks of.</summary>
    const float MOST_LOWERED = 1;

    /// <summary>Beside the usual place, in units of the picture.</summary>
    static readonly Vector2[] Places =
    [
        default,
        new(0, 0.35f),
        new(-0.35f, 0.1f),
        new(0.35f, 0.1f),
        new(-0.35f, 0.45f),
        new(0.35f, 0.45f),
        new(0, 0.7f),
        new(-0.65f, 0),
        new(0.65f, 0),
        new(-0.65f, 0.35f),
        new(0.65f, 0.35f),
        new(-0.35f, 0.8f),
        new(0.35f, 0.8f),
        new(0, 1.05f),
    ];

    sealed class ShownSigns
    {
        public readonly List<SpriteIndicator> All = [];

        /// <summary>Where the latest one hung that could be tapped, and when it went.</summary>
        public (Vector2 Place, float Radius, double Time) Lost = (default, 0, double.NegativeInfinity);

        public double TappedAt = double.NegativeInfinity;
    }

    readonly List<Vector2> faces = [];
    List<SpriteIndicator> signs = null!;
    CameraController camera = null!;
    UIMarketMain? display;
    int next;

    internal static void Show(SpriteIndicator sign) => sign.Host.State<ShownSigns>().All.Add(sign);

    internal static void Hide(SpriteIndicator sign) => sign.Host.State<ShownSigns>().All.Remove(sign);

    internal static void NoteLoss(SpriteIndicator sign) =>
        sign.Host.State<ShownSigns>().Lost = (sign.Home + sign.Shift, sign.Radius, Time.RealNow);

    internal static void NoteTap(SpriteIndicator sign) => sign.Host.State<ShownSigns>().TappedAt = Time.RealNow;

    /// <summary>Who collects quickly along the tills and misses a sign doesn't mean the cashier behind it.</summary>
    public bool IsCollecting => Time.RealNow - Host.State<ShownSigns>().TappedAt < COLLECTING_SECONDS;

    /// <summary>
    /// Whether a tap here was meant for a sign that has just gone, because somebody else was faster or it is the rest of a double click. What lies
    /// behind it was not meant.
    /// </summary>
    public bool HasJustLostOne(Vector2 pixel)
    {
        var (place, radius, time) = Host.State<ShownSigns>().Lost;
        return Time.RealNow - time < LOST_SECONDS
            && Vector2.Distance(CameraController.InPicture(camera.MainCamera.ToRay(pixel).Origin), place) < radius;
    }

    protected override void Created()
    {
        signs = Host.State<ShownSigns>().All;
        camera = Get<CameraController>()!;
    }

    protected override void EachFrame()
    {
        if (signs.Count == 0)
            return;
        float top = FindTop();
        foreach (var sign in signs)
            sign.Home = CameraController.InPicture(sign.Object.Position);
        FindFaces();
        foreach (var sign in signs)
            if (sign.IsNew)
            {
                sign.IsEcho = sign.IsRemark && signs.Exists(other => IsSaidBy(other, sign));
                sign.Shift = sign.Goal = FindPlace(sign, top);
                sign.IsNew = false;
            }
        for (int i = 0; i < signs.Count; i += FRAMES_PER_ROUND)
        {
            next = (next + 1) % signs.Count;
            // Signs over walking people are placed anew each time; others rest for a while.
            if (signs[next].IsCarried || Time.Now >= signs[next].RestsUntil)
                signs[next].Goal = FindPlace(signs[next], top);
        }
        float share = 1 - MathF.Exp(-GLIDE_SPEED * Time.Delta);
        bool isInTheWay = TheGame is { IsFloorCleared: true } or { Market.UI_ADAPTER.StaffMenu.IsActive: true };
        foreach (var sign in signs)
        {
            sign.Shift = Vector2.Lerp(sign.Shift, sign.Goal, share);
            // Of what hangs on a wall, the ground below it shows no part.
            float seen = top - MathF.Max(CameraController.InPicture(sign.Owner.Position).Y, sign.Home.Y - MOST_LOWERED);
            sign.HangAt(Below(top, sign, sign.Shift), isInTheWay || sign.IsEcho ? 0 : Math.Clamp((seen - LEAST_SEEN) / LEAST_SEEN, 0, 1));
        }
    }

    static bool IsSaidBy(SpriteIndicator other, SpriteIndicator sign) =>
        other is { IsNew: false, IsEcho: false }
        && (other.Tag, other.SubTag) == (sign.Tag, sign.SubTag)
        && Vector2.Distance(other.Home, sign.Home) < GROUP_RADIUS;

    /// <summary>The lower edge of the bar; without one signs may hang anywhere.</summary>
    float FindTop()
    {
        display = display.Alive() ?? TheUI?.Find<UIMarketMain>();
        if (display is not { IsActive: true })
            return float.PositiveInfinity;
        float perUnit = 2 * camera.MainCamera.Size / display.Size.Y;
        return CameraController.InPicture(camera.MainCamera.Object.Position).Y + camera.MainCamera.Size - UIMarketMain.BAR_HEIGHT * perUnit;
    }

    /// <summary>Who walks has passed by in a moment, and needn't be looked at.</summary>
    void FindFaces()
    {
        faces.Clear();
        foreach (var actor in ThePeople.Actors)
            if (actor is { CurrentState: not Actor.State.MOVING, IsPaused: false })
                faces.Add(CameraController.InPicture(actor.Object.Position) + new Vector2(0, FACE_HEIGHT));
    }

    static Vector2 Below(float top, SpriteIndicator sign, Vector2 shift) =>
        shift with
        {
            Y = MathF.Min(shift.Y, top - sign.Radius - sign.Home.Y),
        };

    Vector2 FindPlace(SpriteIndicator sign, float top)
    {
        var best = sign.Goal;
        float least = sign.IsNew ? float.PositiveInfinity : CostOf(sign, Below(top, sign, best)) - CALM;
        foreach (var place in Places)
        {
            float cost = CostOf(sign, Below(top, sign, place));
            if (cost < least)
                (best, least) = (place, cost);
        }
        // Home again needs no more than room: beside its thing a sign seems to speak of something else.
        if (best == sign.Goal && !sign.IsCarried && CostOf(sign, Below(top, sign, default)) < CostOf(sign, Below(top, sign, best)))
            best = default;
        if (best != sign.Goal)
            sign.RestsUntil = Time.Now + REST_SECONDS;
        return best;
    }

    float CostOf(SpriteIndicator sign, Vector2 shift)
    {
        var at = sign.Home + shift;
        float cost = WAY_COST * shift.Length();
        foreach (var other in signs)
            // What hangs over things stays where it is when somebody passes with a sign of their own.
            if (other != sign && !other.IsNew && !other.IsEcho && (sign.IsCarried || !other.IsCarried))
                cost += SIGN_COST * Covered(at, other.Home + other.Goal, sign.Radius + other.Radius);
        foreach (var face in faces)
            cost += FACE_COST * Covered(at, face, sign.Radius + FACE_RADIUS);
        return cost;
    }

    static float Covered(Vector2 a, Vector2 b, float reach)
    {
        float distance = Vector2.DistanceSquared(a, b);
        return distance >= reach * reach ? 0 : 1 - MathF.Sqrt(distance) / reach;
    }
}
