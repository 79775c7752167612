namespace Varoland;

/// <summary>Floats above a thing that is being placed: turn, sell, done.</summary>
public sealed partial class UIConstructionMenu : UIComponent
{
    public const int BUTTON_ROTATE = 0;
    public const int BUTTON_SELL = 1;
    public const int BUTTON_APPLY = 2;
    const float HEIGHT_OFFSET = 0.75f;

    readonly Button[] buttons = new Button[BUTTON_APPLY + 1];
    readonly SceneObject[] places = new SceneObject[BUTTON_APPLY + 1];

    public Button this[int index] => buttons[index];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        foreach (var (id, button) in buttons.Index())
            Wire(button, () => OnClick(id));
        buttons[BUTTON_APPLY].SetStateColors(ColorSetSecondary);
        // What takes something away looks different from what builds.
        buttons[BUTTON_SELL].SetStateColors(ColorSetTertiary);
    }

    public void UpdatePosition(Element element) => SetPosition(element, new(0, element.Height + HEIGHT_OFFSET, 0));

    /// <summary>What the thing's ground and all buttons above it take up in the picture.</summary>
    public Box GetRoom(Element element)
    {
        var least = CameraController.InPicture(element.GetCenter());
        var most = least;
        foreach (var button in buttons)
            if (button.Object.IsActiveInHierarchy)
                foreach (var corner in new[] { button.Object.Rect!.Local.Min, button.Object.Rect.Local.Max })
                {
                    var seen = CameraController.InPicture(button.Object.ToWorld(new(corner, 0)));
                    (least, most) = (Vector2.Min(least, seen), Vector2.Max(most, seen));
                }
        return Box.Between(least, most);
    }

    /// <summary>Arranges the buttons; without a sale the other two move together.</summary>
    public void SetSellButtonEnabled(bool enable)
    {
        places[BUTTON_SELL].Active = enable;
        Place(BUTTON_ROTATE, enable ? new(-1.1f, 0) : new(-0.75f, 0.5f));
        Place(BUTTON_SELL, new(0, 0.75f));
        Place(BUTTON_APPLY, enable ? new(1.1f, 0) : new(0.75f, 0.5f));

        void Place(int button, Vector2 at) => places[button].Rect!.AnchoredPosition = at;
    }
}
