namespace Varoland;

/// <summary>The mascot explains something: a bubble with a tip that aims at it. A press anywhere on the bubble is enough to go on.</summary>
public sealed partial class UIDialogHelp : UIDialog
{
    /// <summary>How far the tip's root reaches into the bubble.</summary>
    public const float POINTER_OFFSET = 9;

    const float NARROW = 1.34f;
    const float MIDDLE = 1.66f;
    const float WIDE = 16f / 9;
    const float EDGE = 12;
    const float PADDING = 21;
    const float GAP = 10;
    const float PICTURE = 44;
    const float BELOW = 31;
    const float WIDTH = 398;

    /// <summary>Of a bubble that has much to say.</summary>
    const float GREAT_WIDTH = 580;
    const int GREAT_LINES = 3;

    /// <summary>Beside the mascot a bubble is long and flat, so that it lies below the menus and leaves the buttons in the corner free.</summary>
    const float FLAT_WIDTH = 750;
    const float CORNER_BUTTONS = 360;

    /// <summary>Where less room is left beside those buttons, the bubble hangs above them.</summary>
    const float NARROW_BUBBLE = 340;
    const float ABOVE_BUTTONS = 92;
    const float FLAT_BUTTON = 34;
    const float MOUTH = 100;

    /// <summary>From a thing to the bubble that points at it.</summary>
    const float TIP = 24;

    /// <summary>The tip grows out of an edge, not of a corner.</summary>
    const float CORNER = 38;

    /// <summary>What is seen of the mascot.</summary>
    static readonly Vector2 Figure = new(130, 180);

    /// <summary>A person on the floor, in units of it.</summary>
    static readonly Vector2 Company = new(0.8f, 1.25f);

    Button anywhere = null!;
    Button close = null!;
    RectTransform panel = null!;
    RectTransform pointer = null!;
    RectTransform avatar = null!;
    Pemby pemby = null!;
    readonly List<(SceneObject Object, Image Picture, LocalizedText Text)> lines = [];
    Element? element;
    Vector2 placedIn;
    Box? placedBeside;

    protected internal override int Slot => DialogManager.DIALOG_TYPE_HELP;

    public HelpEntity Entity { get; private set; } = new();
    public HelpTag Tag => Entity.Item;
    public bool HasFollower => Entity.HasFollower;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        TheUI?.CanvasScreen.Resized.Listen(this, OnResized);
        Wire(anywhere, () => OnButtonClick(BUTTON_CANCEL));
        Wire(close, () => OnButtonClick(BUTTON_CANCEL));
    }

    /// <summary>Some helps speak of a thing on the floor.</summary>
    public void Init(HelpEntity entity, DialogManager.OnDialogClickListener listener, bool cancelable, Element? about)
    {
        Init(listener, cancelable, usePassiveMode: false, destroyOnDismiss: false, uiSensitive: false);
        (Entity, element) = (entity, about);
        Write(Entity.TextKeys.Length >= GREAT_LINES ? GREAT_WIDTH : WIDTH, 0);
        pemby.Object.Active = !Entity.DontShowPemby;
        pemby.SetState(Pemby.STATE_HINT);
        UpdatePosition();
    }

    // The window may change while somebody reads, and the view still be on its way to the thing.
    protected override void EachFrame()
    {
        base.EachFrame();
        if (IsActive && (Content.Rect!.Size != placedIn || (element.Alive() != null && FindAbout() != placedBeside)))
            UpdatePosition();
    }

    /// <summary>Fills the bubble. Its button hangs below the texts, or beside them where there is a margin for it.</summary>
    void Write(float width, float margin)
    {
        panel.Width = width;
        float down = PADDING;
        for (int i = 0; i < lines.Count; i++)
            down += Write(i, down, margin);
        panel.Height = down + (margin > 0 ? PADDING - GAP : BELOW);
    }

    /// <summary>Fills a line and puts it below the others; returns the height that it takes.</summary>
    float Write(int index, float down, float margin)
    {
        var (line, image, text) = lines[index];
        string? key = Entity.TextKeys.ElementAtOrDefault(index),
            picture = Entity.SpritePath.ElementAtOrDefault(index);
        line.Active = key != null || picture != null;
        if (!line.Active)
            return 0;
        image.Object.Active = picture != null;
        if (picture != null)
            image.Picture = SpriteLoader.GetInstance().TryGetSprite(picture);
        text.Key = key ?? "";
        line.Top(0, PADDING, down);
        text.Object.Fill(picture == null ? 0 : PICTURE + GAP, 0, margin, 0);
        float height = Math.Max(text.WantedHeight, picture == null ? 0 : PICTURE);
        line.Rect!.Height = height;
        return height + GAP;
    }

    void OnResized()
    {
        if (Object.IsActiveInHierarchy)
            UpdatePosition();
    }

    /// <summary>Bubble, tip and mascot go where the help says.</summary>
    void UpdatePosition()
    {
        var size = placedIn = Content.Rect!.Size;
        float aspect = size.X / size.Y;
        int mode =
            aspect < NARROW ? 0
            : aspect < MIDDLE ? 1
            : 2;
        var about = placedBeside = FindAbout();
        // Fixed places are those of windows that lie: in an upright one the mascot is elsewhere.
        if (Entity.ScreenPositionXArray.Length > mode && size.X > size.Y)
        {
            // Keep the whole bubble inside the window.
            var room = (size - panel.Size) / 2 - new Vector2(EDGE);
            float x = Across(Entity.ScreenPositionXArray[mode]);
            float y = panel.Height * (Entity.SnapPosition - 0.5f) - (size.Y * Entity.ScreenPositionY - size.Y / 2);
            panel.AnchoredPosition = new(
                Math.Clamp(x, Math.Min(0, -room.X), Math.Max(0, room.X)),
                Math.Clamp(y, Math.Min(0, -room.Y), Math.Max(0, room.Y))
            );
            Point(Entity.PointerDirection, Entity.PointerPosition);
        }
        else if (about is not { } thing || !HangOn(thing, size))
            HangOnMascot(Stand(Entity.PembyPosition) + Figure.X / 2 + TIP, size);
        // If the bubble covers the mascot's place, it stands on another.
        PembyPosition[] places = [Entity.PembyPosition, PembyPosition.FAR_RIGHT, PembyPosition.FAR_LEFT];
        avatar.AnchoredPosition = new(places.Select(Stand).Where(IsFree).DefaultIfEmpty(Stand(Entity.PembyPosition)).First(), 0);

        float Stand(PembyPosition place) => Across(place.GetRelativePosition()[mode]);

        bool IsFree(float x)
        {
            var figure = new Box(x - Figure.X / 2, -size.Y / 2, Figure.X, Figure.Y);
            return about is not { } a || !(figure.Overlaps(a) || figure.Overlaps(Around(panel.AnchoredPosition)));
        }

        float Across(float share) => size.X * (Entity.HangsOn - 0.5f) + Math.Min(size.X, size.Y * WIDE) * (share - Entity.HangsOn);
    }

    /// <summary>Where that lies of which the help speaks, from the middle of the window.</summary>
    Box? FindAbout()
    {
        if (element.Alive() is { } onFloor && TheUI?.CameraController is { } camera)
        {
            // The bubble may ask for a tap on its sign.
            return Box.Between(See(onFloor.SignPosition), See(onFloor.Below<SpriteIndicator>()?.Top ?? onFloor.SignPosition));

            Vector2 See(Vector3 point)
            {
                var seen = camera.MainCamera.ToScreen(point);
                return Host.Canvases.ToLocal(Content, new(seen.X, seen.Y));
            }
        }
        if (Entity.FindThing() is not { } thing)
            return null;
        var seen = thing.World;
        Vector3 low = Content.ToLocal(new(seen.Min, 0)),
            high = Content.ToLocal(new(seen.Max, 0));
        return Box.Between(new(low.X, low.Y), new(high.X, high.Y));
    }

    /// <summary>Who was tapped stands beside their panel, and is looked at while it is explained.</summary>
    static Box? FindCompany(Vector2 window)
    {
        if (Selector.GetInstance().Selection is not Actor actor || TheUI?.CameraController is not { } camera)
            return null;
        float unit = window.Y / 2;
        var feet = camera.InView(actor.Object.Position) * unit;
        var room = Company * unit / CameraController.ZOOM_MAXIMUM;
        return new(feet.X - room.X / 2, feet.Y, room.X, room.Y);
    }

    /// <summary>Puts the bubble beside a thing, on the first side with room for it. Along that side it makes way for the company.</summary>
    bool HangOn(Box thing, Vector2 window)
    {
        var room = (window - panel.Size) / 2 - new Vector2(EDGE);
        var company = FindCompany(window);
        IsoDirection[] tips = [Entity.PointerDirection, IsoDirection.NORTH, IsoDirection.SOUTH, IsoDirection.WEST, IsoDirection.EAST];
        foreach (var tip in tips)
        {
            Vector2 side = tip switch
            {
                IsoDirection.NORTH => new(0, -1),
                IsoDirection.SOUTH => new(0, 1),
                IsoDirection.EAST => new(-1, 0),
                _ => new(1, 0),
            };
            var beside = thing.Center + side * ((thing.Size + panel.Size) / 2 + new Vector2(TIP));
            var reach = (Vector2.One - Vector2.Abs(side)) * Vector2.Max(panel.Size / 2 - new Vector2(CORNER), default);
            foreach (var wanted in new[] { beside, beside + reach, beside - reach })
            {
                var place = Vector2.Clamp(wanted, -room, room);
                if (Vector2.Dot(wanted - place, side) > 0 || (company is { } c && c.Overlaps(Around(place))))
                    continue;
                panel.AnchoredPosition = place;
                var moved = beside - place;
                float along = side.X == 0 ? 0.5f + moved.X / panel.Width : 0.5f - moved.Y / panel.Height;
                Point(tip, along);
                return true;
            }
        }
        return false;
    }

    /// <summary>Puts the bubble beside the mascot's mouth.</summary>
    void HangOnMascot(float left, Vector2 window)
    {
        float wanted = lines.Where(static l => l.Object.Active).Max(static l => l.Text.WantedWidth) + 2 * PADDING + FLAT_BUTTON,
            room = window.X / 2 - left - CORNER_BUTTONS,
            low = 2 * EDGE;
        if (room < NARROW_BUBBLE)
            (room, low) = (window.X / 2 - left - 2 * EDGE, ABOVE_BUTTONS);
        Write(Math.Min(wanted, Math.Min(FLAT_WIDTH, room)), FLAT_BUTTON);
        panel.AnchoredPosition = new(left + panel.Width / 2, (panel.Height - window.Y) / 2 + low);
        Point(IsoDirection.WEST, 1 - (MOUTH - low) / panel.Height);
    }

    Box Around(Vector2 place) => Box.Between(place - panel.Size / 2, place + panel.Size / 2);

    void Point(IsoDirection direction, float along)
    {
        bool isAside = direction is IsoDirection.EAST or IsoDirection.WEST;
        float corner = Math.Min(0.5f, CORNER / (isAside ? panel.Height : panel.Width));
        along = Math.Clamp(along, corner, 1 - corner);
        float side = direction is IsoDirection.EAST or IsoDirection.NORTH ? 1 : 0,
            inwards = side == 1 ? -POINTER_OFFSET : POINTER_OFFSET;
        pointer.AnchorMin = pointer.AnchorMax = isAside ? new(side, 1 - along) : new(along, side);
        pointer.AnchoredPosition = isAside ? new(inwards, 0) : new(0, inwards);
        pointer.Object.LocalAngles = new(
            0,
            0,
            direction switch
            {
                IsoDirection.NORTH => 90,
                IsoDirection.SOUTH => -90,
                _ => 0,
            }
        );
        pointer.Object.LocalScale = new(
            direction == IsoDirection.WEST ? -1 : 1,
            (along > 0.5f ? -1 : 1) * (direction == IsoDirection.SOUTH ? -1 : 1),
            1
        );
    }
}
