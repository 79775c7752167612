namespace Varoland;

/// <summary>Tells what is written into a field, letter by letter.</summary>
public sealed class Search : Component
{
    InputField SearchBox => field ??= Get<InputField>()!;

    public Event<Action<string>> OnSearchExpressionChanged { get; } = new();

    protected override void Created() => SearchBox.Changed += text => OnSearchExpressionChanged.Tell(text);

    public void Clear() => SearchBox.Text = "";
}
