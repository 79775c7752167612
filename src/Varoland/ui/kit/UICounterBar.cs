using System.Globalization;

namespace Varoland;

/// <summary>Texts that show one digit each, the last digit first. Templates hold each twice, as shadow and as face; faces come second.</summary>
public abstract class UIDigits : UIComponent
{
    protected List<Text> Digits { get; private set; } = [];

    protected virtual IEnumerable<Text> FindDigits(List<Text> texts) => texts.Skip(texts.Count / 2);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Digits = [.. FindDigits(AllBelow<Text>(inactive: true))];
    }

    protected void Show(string text, string filler)
    {
        for (int i = 0; i < Digits.Count; i++)
            Digits[i].Value = i < text.Length ? text[^(i + 1)].ToString() : filler;
    }
}

/// <summary>A number that counts to its new value within a second, fast at first.</summary>
public sealed class UICounterBar : UIDigits
{
    public const float ANIMATION_DURATION = 1;

    int value;
    int startValue;
    int shownValue;
    double startTime;

    public int Value
    {
        get => value;
        set => OnValueChanged(this.value, value);
    }

    public void OnValueChanged(int oldValue, int newValue)
    {
        startValue = oldValue;
        value = newValue;
        startTime = Time.Now;
    }

    protected override void EachFrame()
    {
        if (shownValue == value)
            return;
        double t = Math.Sqrt(Math.Clamp((Time.Now - startTime) / ANIMATION_DURATION, 0, 1));
        SetText(t >= 1 ? value : (int)double.Lerp(startValue, value, t));
    }

    public void SetText(int number)
    {
        shownValue = number;
        // A single text shows the number as the player writes it.
        if (Digits.Count == 1)
            Digits[0].Value = number.ToString("N0", CultureInfo.CurrentCulture);
        else
            Show(number.ToString(CultureInfo.InvariantCulture), "");
    }
}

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

    protected override IEnumerable<Text> FindDigits(List<Text> texts) => base.FindDigits(texts).Where(t => t.Value != ":");

    public void OnValueChanged(int seconds) => InitText(seconds);

    public void InitText(int seconds)
    {
        var shown = TimeSpan.FromSeconds(Math.Abs((long)seconds));
        int hours = shown.Hours % 12;
        Show($"{(hours == 0 ? 12 : hours):00}{shown.Minutes:00}{shown.Seconds:00}", "0");
    }
}
