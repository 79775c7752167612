namespace Varoland;

/// <summary>Sends a vehicle along one of the lanes around the market each few seconds.</summary>
public sealed class VehicleController : Component
{
    const float SPAWN_SECONDS = 10;

    internal static Random Chance => Host.Current.ScenicRandom;

    /// <summary>From where to where, on the ground below this object.</summary>
    public required IReadOnlyList<(Vector2 From, Vector2 To)> Lanes { get; init; }

    protected override void Started()
    {
        if (Lanes.Count == 0)
            return;
        // One pace for a lane: no car runs into the one ahead.
        float[] paces = [.. Lanes.Select(static _ => float.Lerp(Vehicle.SPEED_MINIMUM, Vehicle.SPEED_MAXIMUM, Chance.NextSingle()))];
        // The street was there before the market opened.
        float next = SPAWN_SECONDS * Chance.NextSingle(),
            longest = Lanes.Max(static l => Vector2.Distance(l.From, l.To)) / Vehicle.SPEED_MINIMUM * Clock.STEP_SECONDS;
        for (float ago = SPAWN_SECONDS - next; ago < longest; ago += SPAWN_SECONDS)
            Send(ago);
        Repeat(next, SPAWN_SECONDS, () => Send(0));

        void Send(float secondsAgo)
        {
            int lane = Chance.Next(Lanes.Count);
            var (from, to) = Lanes[lane];
            float way = paces[lane] / Clock.STEP_SECONDS * secondsAgo / Vector2.Distance(from, to);
            if (way < 1)
                new SceneObject("Vehicle", Object) { Layer = Layers.ENVIRONMENT_TOY }
                    .Add<Vehicle>()
                    .Init((Art.Ride)Chance.Next(Enum.GetValues<Art.Ride>().Length), Vector2.Lerp(from, to, way), to, paces[lane]);
        }
    }
}

/// <summary>Drives to the end of its lane. A tap makes it hurry for a moment.</summary>
public sealed class Vehicle : InputEventBehaviour
{
    /// <summary>In units a step.</summary>
    public const float SPEED_MINIMUM = 0.035f;
    public const float SPEED_MAXIMUM = 0.05f;

    const float SPEED_UP = 0.04f;
    const int HURRY_STEPS = 40;
    const int PUFF_STEPS = 11;

    Vector3 direction;
    float speed;
    float way;
    int hurry;

    public bool IsSpeedUp => hurry > 0;

    public void Init(Art.Ride kind, Vector2 from, Vector2 to, float pace)
    {
        speed = pace;
        way = Vector2.Distance(from, to);
        direction = Vector2.Normalize(to - from).SwitchYZ();
        // A place on the way is never quite on the line between its ends.
        bool turned = MathF.Abs(direction.X) > MathF.Abs(direction.Z),
            back = direction.X + direction.Z > 0;
        float length = Art.Vehicles.Length(kind);
        var size = turned ? new Vector2(length, Art.Vehicles.WIDTH) : new(Art.Vehicles.WIDTH, length);
        // Lanes lead along the middle of a vehicle; its picture hangs on its near corner.
        Object.LocalPosition = (from - size / 2).SwitchYZ();
        var (body, accent) = Colorize(-1, -1);
        Object.Add(
            new SceneObject("Picture") { LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0) }.With(
                new SpriteRenderer { Picture = Host.Pictures?.Find(Art.Gallery.VehicleOf(kind, body, accent, back, turned)) }
            )
        );
        var room = new Vector3(size.X, Art.Vehicles.Height(kind), size.Y);
        Object.With(new DepthGroup { Size = size }, new BoxCollider { Center = room / 2, Size = room });
        AddCamera();
    }

    /// <summary>Two colours of the street that differ from each other and from those before.</summary>
    public static (int Body, int Accent) Colorize(int body, int accent)
    {
        int next = Draw(body, -1);
        return (next, Draw(accent, next));

        static int Draw(int old, int taken)
        {
            int[] free = [.. Enumerable.Range(0, Art.Vehicles.Colors.Length).Where(i => i != old && i != taken)];
            return free[VehicleController.Chance.Next(free.Length)];
        }
    }

    protected override void EachStep()
    {
        base.EachStep();
        float step = speed + (hurry > 0 ? SPEED_UP : 0);
        if (hurry > 0 && (HURRY_STEPS - hurry--) % PUFF_STEPS == 0)
            EffectManager.GetInstance().CreateEffect(EffectTag.EXHAUST, Object.Position + new Vector3(0.5f, 0.2f, 0.5f), Object, 1);
        Object.LocalPosition += direction * step;
        way -= step;
        if (way <= 0)
            Object.Destroy();
    }

    public override void OnSingleClick(PointerEvent e)
    {
        base.OnSingleClick(e);
        if (IsSpeedUp)
            return;
        hurry = HURRY_STEPS;
        if (VehicleController.Chance.Next(2) == 0)
            TheSounds.Play(SoundTag.FX_UPGRADE_PARKING);
    }
}
