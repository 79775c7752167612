namespace Varoland;

/// <summary>Debug texts of records: each repeats what is between the brackets of its base.</summary>
static class RecordText
{
    public static string Inner(string text) => text[(text.IndexOf('[') + 1)..^1];
}
