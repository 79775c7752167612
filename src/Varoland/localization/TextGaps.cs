using System.Globalization;
using Jeffijoe.MessageFormat;
using Jeffijoe.MessageFormat.Formatting;

namespace Varoland;

/// <summary>
/// Fills the gaps of texts. Numbers are written as the language does, and choose the words beside them where a text has several forms:
/// "Put up {0, plural, one {{0} shelf} other {{0} shelves}}".
/// </summary>
public sealed class TextGaps
{
    /// <summary>A gap without further marks.</summary>
    sealed class Plain(Func<string, object?, CultureInfo, string> write) : IFormatter
    {
        public bool VariableMustExist => true;

        public bool CanFormat(FormatterRequest request) => string.IsNullOrEmpty(request.FormatterName);

        public string Format(
            CultureInfo culture,
            FormatterRequest request,
            IReadOnlyDictionary<string, object?> args,
            object? value,
            IMessageFormatter messageFormatter
        ) => write(request.Variable, value, culture);
    }

    readonly MessageFormatter formatter;

    public TextGaps(CultureInfo culture)
        : this(culture, static (_, value, culture) => value is string text ? text : string.Create(culture, $"{value:N0}")) { }

    internal TextGaps(CultureInfo culture, Func<string, object?, CultureInfo, string> write)
    {
        formatter = new(culture: culture);
        formatter.Formatters.Insert(0, new Plain(write));
    }

    /// <summary>Gap {0} takes the first value. A text that can't be read is shown as it is.</summary>
    public string Fill(string text, params ReadOnlySpan<object?> values)
    {
        if (values.IsEmpty)
            return text;
        var gaps = new Dictionary<string, object?>(values.Length);
        foreach (object? value in values)
            gaps.Add(gaps.Count.ToString(CultureInfo.InvariantCulture), value);
        try
        {
            return formatter.FormatMessage(text, gaps);
        }
        catch (Exception e) when (e is MessageFormatterException or FormatterNotFoundException or ArgumentException)
        {
            Host.Current.Log.Once($"The gaps of \"{text}\" can't be filled: {e.Message}");
            return text;
        }
    }
}
