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

    Button anywhere = null!;
    Button close = null!;
    RectTransform panel = null!;
    RectTransform pointer = null!;
    RectTransform avatar = null!;
    Pemby pemby = null!;
    readonly List<(SceneObject Object, Image Picture, LocalizedText Text)> lines = [];
    Vector2 placedIn;

    protected internal override int Slot => DialogManager.DIALOG_TYPE_HELP;

    public HelpEntity Entity { get; private set; } = new();
    public HelpTag Tag => Entity.Item;
    public bool HasFollower => Entity.HasFollower;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(anywhere, () => OnButtonClick(BUTTON_CANCEL));
        Wire(close, () => OnButtonClick(BUTTON_CANCEL));
    }

    protected override void Activated() => UI.GetInstance()?.CanvasScreen.Resized += UpdatePosition;

    protected override void Deactivated() => UI.GetInstance()?.CanvasScreen.Resized -= UpdatePosition;

    public void Init(HelpEntity entity, DialogManager.OnDialogClickListener listener, bool cancelable)
    {
        Init(listener, cancelable, usePassiveMode: false, destroyOnDismiss: false, uiSensitive: false);
        Entity = entity;
        float down = PADDING;
        for (int i = 0; i < lines.Count; i++)
            down += Write(i, down);
        panel.Height = down + BELOW;
        pemby.Object.Active = !Entity.DontShowPemby;
        pemby.SetState(Pemby.STATE_HINT);
        UpdatePosition();
    }

    // The window may change while somebody reads.
    protected override void EachFrame()
    {
        base.EachFrame();
        if (IsActive && Content.Rect!.Size != placedIn)
            UpdatePosition();
    }

    /// <summary>Fills a line and puts it below the others; returns the height that it takes.</summary>
    float Write(int index, float down)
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
        text.Object.Fill(picture == null ? 0 : PICTURE + GAP, 0, 0, 0);
        float height = Math.Max(text.WantedHeight, picture == null ? 0 : PICTURE);
        line.Rect!.Height = height;
        return height + GAP;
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
        if (Entity.ScreenPositionXArray.Length > mode)
        {
            // No edge of the window cuts it.
            var room = (size - panel.Size) / 2 - new Vector2(EDGE);
            float x = Across(Entity.ScreenPositionXArray[mode]);
            float y = panel.Height * (Entity.SnapPosition - 0.5f) - (size.Y * Entity.ScreenPositionY - size.Y / 2);
            panel.AnchoredPosition = new(
                Math.Clamp(x, Math.Min(0, -room.X), Math.Max(0, room.X)),
                Math.Clamp(y, Math.Min(0, -room.Y), Math.Max(0, room.Y))
            );
            Point(Entity.PointerDirection, Entity.PointerPosition);
        }
        avatar.AnchoredPosition = new(Across(Entity.PembyPosition.GetRelativePosition()[mode]), avatar.AnchoredPosition.Y);

        float Across(float share) => size.X * (Entity.HangsOn - 0.5f) + Math.Min(size.X, size.Y * WIDE) * (share - Entity.HangsOn);
    }

    void Point(IsoDirection direction, float along)
    {
        bool isAside = direction is IsoDirection.EAST or IsoDirection.WEST;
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
