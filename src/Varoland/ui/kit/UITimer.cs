/*
 * Writes seconds into six digits as hours, minutes and seconds on a twelve-hour clock. Setting
 * Time also stores the value, while OnValueChanged and InitText only show it.
 */
namespace Varoland;

/// <summary>Seconds as the digits of a clock.</summary>
public sealed class UITimer : UIDigits
{
    int time;

    public int Count => Digits.Count;

    public int Time
    {
        get => time;
        set
        {
            time = value;
            InitText(value);
        }
    }

    public Color TextColor
    {
        get => Digits[0].Color;
        set
        {
            foreach (var digit in Digits)
                digit.Color = value;
        }
    }

    /// <summary>
    /// The colons stay as they are; only the other texts receive digits.
    /// </summary>
    protected override IEnumerable<Text> FindDigits(List<Text> texts) => base.FindDigits(texts).Where(t => t.Value != ":");

    public void OnValueChanged(int seconds) => InitText(seconds);

    public void InitText(int seconds)
    {
        // The cast to long comes first because Math.Abs throws for int.MinValue.
        var shown = TimeSpan.FromSeconds(Math.Abs((long)seconds));
        // 3725 seconds show as 010205, 0 as 120000, and 13 hours as 010000.
        int hours = shown.Hours % 12;
        Show($"{(hours == 0 ? 12 : hours):00}{shown.Minutes:00}{shown.Seconds:00}", "0");
    }
}
