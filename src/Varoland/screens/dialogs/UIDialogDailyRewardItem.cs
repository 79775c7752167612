/*
 * Holds one day of the daily reward row and draws it according to its state. Init does all the
 * work: it stores the values, then sets title, picture, colours and buttons from them. It can be
 * called again on the same card, since it sets each of these parts anew.
 */
namespace Varoland;

/// <summary>One day of the row. The whole card of today's opens its present, as its button does.</summary>
public sealed partial class UIDialogDailyRewardItem : Component
{
    public const int STATE_DONE = 0;
    public const int STATE_PENDING = 1;
    public const int STATE_IN_FUTURE = 2;

    Button card = null!;
    Button open = null!;
    Text title = null!;
    Image icon = null!;
    Image field = null!;
    SceneObject check = null!;
    SceneObject glow = null!;
    SceneObject rays = null!;

    public int State { get; private set; }
    public int Day { get; private set; }

    /// <summary>Of the present, as a <see cref="PresentTag"/>.</summary>
    public int Size { get; private set; }

    public void Init(int state, int day, int presentDay, int size, Action opened, bool isMissed = false)
    {
        (State, Day, Size) = (state, day, size);
        // Only today and tomorrow have words of their own; past days and those further ahead show
        // their number. With today as day 4, day 5 is tomorrow, and days 3 and 6 are named by
        // number.
        title.Value = (day - presentDay) switch
        {
            0 => LanguageManager.GetString("ui_daily_reward_today"),
            1 => LanguageManager.GetString("ui_daily_reward_tomorrow"),
            _ => LanguageManager.GetString("ui_daily_reward_day", day),
        };
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_present_" + size);
        // A missed day looks as pale as a future one, even though its state is done.
        bool isPale = state == STATE_IN_FUTURE || isMissed;
        icon.Grey = isPale ? 1 : 0;
        icon.Color = Color.White.WithAlpha(isPale ? 0.6f : 1);
        // The presents of the first two days are drawn smaller, whatever their size value; from
        // day 3 on they have full scale.
        float scale = day switch
        {
            1 => 0.65f,
            2 => 0.85f,
            _ => 1,
        };
        icon.Object.LocalScale = new(scale, scale, 1);
        check.Active = state == STATE_DONE && !isMissed;
        // Above the mark or the button, if there is one.
        icon.Object.Rect!.AnchoredPosition = new(0, isPale ? -13 : 10);
        // A missed day that is done fails the first case and falls to the last, so it shares the
        // colour of future days.
        field.Color = Color.Parse(
            state switch
            {
                STATE_DONE when !isMissed => "DFF3DD",
                STATE_PENDING => "FFE3A0",
                _ => "EDE5F6",
            }
        );
        open.Object.Active = rays.Active = glow.Active = state == STATE_PENDING;
        card.Interactable = state == STATE_PENDING;
        foreach (var button in new[] { card, open })
        {
            // Without this a second Init would add its action to the earlier one, and one tap
            // would open the present twice.
            button.ClearListeners();
            button.Clicked += opened;
        }
    }

    public override string ToString() => $"Item [State: {State}, Day: {Day}, Size: {Size}]";
}
