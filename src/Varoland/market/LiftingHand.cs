namespace Varoland;

/// <summary>
/// Building without any menu: a long press lifts a thing, R turns it, a tap on it sets it down, Escape or a tap elsewhere puts it back.
/// </summary>
public sealed class LiftingHand : Component
{
    Element? lifted;

    /// <summary>Others may have set it down meanwhile.</summary>
    Element? Lifted => lifted.Alive() is { } element && element.IsInConstructionMode() ? element : null;

    static ElementManager Floor => ElementManager.GetInstance();

    protected override void Created()
    {
        EventManager.GetInstance().AddListener<SelectionEvent>(OnSelection);
        KeyboardManager.GetInstance().OnKeyEvent += OnKey;
    }

    protected override void Destroyed()
    {
        EventManager.GetInstance().RemoveListener<SelectionEvent>(OnSelection);
        if (KeyboardManager.GetInstance() is { } keyboard) keyboard.OnKeyEvent -= OnKey;
    }

    void OnSelection(SelectionEvent e)
    {
        var element = e.TryGetObject<Element>();
        if (Lifted != null)
        {
            SetDown(keep: element == lifted);
            return;
        }
        if (element == null || e.Level != 1 || !element.Movable) return;
        lifted = element;
        Floor.SetConstructionMode(element, true);
    }

    void OnKey(Key key, KeyEvent e)
    {
        if (e != KeyEvent.DOWN || Lifted is not { } element) return;
        if (key == Key.R && Floor.TryRotateElement(element)) SoundManager.GetInstance().Play(SoundTag.FX_BUILD);
        if (key == Key.Escape) SetDown(keep: false);
    }

    void SetDown(bool keep)
    {
        var element = lifted!;
        if (keep && element.IsPendingConstruction)
        {
            if (!element.OnPurchase())
            {
                SoundManager.GetInstance().Play(SoundTag.FX_UI_NOTIFICATION_ERROR);
                return;
            }
            element.IsPendingConstruction = false;
        }
        lifted = null;
        if (element.IsPendingConstruction) Floor.TryDeleteElement(element);
        else Floor.SetConstructionMode(element, false, resetPosition: !keep);
        Selector.GetInstance().Clear(fullClear: true);
    }
}
