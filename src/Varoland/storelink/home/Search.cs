namespace Varoland;

/// <summary>Tells what is written into a field, letter by letter.</summary>
public sealed class Search : Component
{
    InputField SearchBox => field ??= Get<InputField>()!;

    public event Action<string>? OnSearchExpressionChanged;

    protected override void Created() => SearchBox.Changed += text => OnSearchExpressionChanged?.Invoke(text);

    public void Clear() => SearchBox.Text = "";
}
