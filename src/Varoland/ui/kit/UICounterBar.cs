using System.Globalization;

namespace Varoland;

/// <summary>A number that counts to its new value within a second, fast at first.</summary>
public sealed class UICounterBar : UIDigits
{
    public const float ANIMATION_DURATION = 1;

    /// <summary>There is room for so many.</summary>
    const int DIGITS = 8;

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
            Digits[0].Value = UIRequiredResourceItem.GetShortText(number, DIGITS);
        else
            Show(number.ToString(CultureInfo.InvariantCulture), "");
    }
}
