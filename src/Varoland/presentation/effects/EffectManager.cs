namespace Varoland;

/// <summary>Makes every effect of the game from its template.</summary>
public sealed class EffectManager : Singleton<EffectManager>
{
    public const float CURRENCY_EFFECT_DURATION_SHORT = 1;
    public const float CURRENCY_EFFECT_DURATION_MEDIUM = 2;
    public const float CURRENCY_EFFECT_DURATION_LONG = 3.5f;

    /// <summary>Shown in place of what has no template.</summary>
    public const EffectTag EFFECT_DEFAULT = EffectTag.CLEAN_UP;

    public Effect CreateEffect(EffectTag tag, Vector3 position, SceneObject? parent, float duration) =>
        CreateEffect(tag, null, position, parent, duration);

    /// <summary>
    /// An effect at a point of the world, or of the window below an interface object, where no point means the object's own middle.
    /// </summary>
    public Effect CreateEffect(EffectTag tag, string? subTag, Vector3 position, SceneObject? parent, float duration)
    {
        string path = Effects.PATH + Effect.GetComplexTag(tag, subTag).ToLowerInvariant();
        if (!Host.Templates.Has(path))
        {
            Host.Log.Once($"No effect has the path {path}");
            path = Effects.PATH + EFFECT_DEFAULT.ToString().ToLowerInvariant();
        }
        var made = Host.Templates.Build(path, parent)!;
        if (parent?.Rect == null || position != default)
            made.Position = position;
        made.Name = tag.ToString();
        var effect = made.GetOrAdd<Effect>();
        effect.Init(tag, subTag, duration);
        return effect;
    }

    /// <summary>The same, looking along a direction.</summary>
    public Effect CreateEffect(EffectTag tag, string? subTag, Vector3 position, Vector3 direction, SceneObject? parent, float duration)
    {
        var effect = CreateEffect(tag, subTag, position, parent, duration);
        if (direction != default)
            effect.Object.Rotation = Angles.ToRotation(new(0, MathF.Atan2(direction.X, direction.Z) * 180 / MathF.PI, 0));
        return effect;
    }

    /// <summary>Nothing flies over menus and dialogs: where it comes from isn't seen there.</summary>
    static bool IsFloorCovered => TheDialogs.IsDialogShown() || (TheGame.PassiveMode && !TheGame.IsFloorCleared);

    /// <summary>Lets the player see what others spend of their money, over the place where they do.</summary>
    public static void ShowSpent(int amount, Vector3 place)
    {
        if (!IsFloorCovered)
            TheUI?.Find<UIMarketMain>()?.ShowSpent(amount, place);
    }

    /// <summary>Lets a currency fly over the window for so many seconds, from whoever gives it.</summary>
    public Effect? CreateCurrencyEffect(Currency currency, float duration, Actor? giver = null)
    {
        if (IsFloorCovered || Host.Find("CanvasScreen") is not { } screen)
            return null;
        // A child of the display, so that it hides with the counters when a menu opens.
        var effect = CreateEffect(EffectTag.CASH_IN, default, TheUI?.Find<UIMarketMain>()?.Object ?? screen, 0);
        var rect = effect.Object.Rect!;
        rect.AnchorMin = rect.AnchorMax = new(currency == Currency.HAPPINESS ? 0.45f : 0.75f, 0.5f);
        rect.AnchoredPosition = new(0, 125);
        if (giver != null)
            effect.Object.Add(new OverFloor(giver.Object.Position) { StaysInWindow = true });
        if (
            Host.Pictures?.Find("Textures/UI/ui_icon_cash_" + (int)currency) is { } picture
            && effect.Particles[0].Particles is { Style: { } style } particles
        )
            particles.Style = style with { Pictures = [picture] };
        effect.DestroyDelayed(duration);
        return effect;
    }
}
