using Art;

namespace Varoland;

/// <summary>The sign with the market's name, as long as the name needs.</summary>
public sealed class MarketSign : InputEventBehaviour
{
    /// <summary>Where the board hangs, and how high it is.</summary>
    const float BOTTOM = 1.9f;
    const float HEIGHT = 0.7f;

    readonly BoxCollider touch = new();
    Market? market;

    /// <summary>From the sign's foot to the middle of its board.</summary>
    public Vector3 Middle => touch.Center;

    protected override void Created()
    {
        // The picture faces the camera, what can be touched follows the wall.
        var wall = new SceneObject("Board", Object) { Layer = Layers.SIGN };
        wall.Rotation = Quaternion.Identity;
        wall.Add(touch);
        AddCamera();
    }

    public void Init(Market owner)
    {
        market = owner;
        OnMarketNameChangedEvent(owner.Name);
        owner.OnMarketNameChangedEvent.Listen(this, OnMarketNameChangedEvent);
    }

    /// <summary>Leads to where the name can be changed.</summary>
    public override void OnSingleClick(PointerEvent e)
    {
        base.OnSingleClick(e);
        if (!IsBehindButtons)
            market.Alive()?.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
    }

    public override void OnPointerLongPress(PointerEvent e)
    {
        base.OnPointerLongPress(e);
        if (!IsBehindButtons)
            ShowDialog();
    }

    /// <summary>Those of what is being placed may hang right before it: whoever misses them by a hair wants no other name.</summary>
    bool IsBehindButtons => market.Alive()?.UI_ADAPTER.Placing is { IsActive: true };

    /// <summary>Asks for another name.</summary>
    void ShowDialog() =>
        TheDialogs.CreateEditTextDialog(
            LanguageManager.GetString("dialog_market_name_title"),
            LanguageManager.GetString("dialog_market_name_message"),
            LanguageManager.GetString("dialog_market_name_hint"),
            market.Alive()?.Name,
            listener: (dialog, id) =>
            {
                if (
                    id == UIDialogDual.BUTTON_POSITIVE
                    && dialog is UIDialogEditText { Text: var name }
                    && name.Trim() is { Length: > 0 } next
                )
                    market.Alive()?.Name = next;
            }
        );

    // What the player wrote is drawn as it is, and never read as markup.
    void OnMarketNameChangedEvent(string name)
    {
        EasterEggs.GetInstance().SetActive(EasterEggTag.MATCH_3_ICONS_1, EasterEggTag.MATCH_3_ICONS_1.Matches(name));
        if (!Lettering.Knows(name, "Black"))
            Lettering.Learn(name, Host.Fonts.Outline(name, "Black"));
        var season = (Season)SeasonManager.GetCurrentSeason();
        if (Get<SpriteRenderer>() is { } shown)
            shown.Picture = Host.Pictures?.Find(Gallery.SignOf(market!.Level, season, name));
        float width = Art.Building.SignWidth(name);
        if (Get<DepthGroup>() is { } depth)
            depth.Size = depth.Size with { Y = width };
        touch.Center = new(0, BOTTOM + HEIGHT / 2, width / 2);
        touch.Size = new(0.2f, HEIGHT + 0.3f, width);
    }
}
