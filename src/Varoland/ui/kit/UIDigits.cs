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
