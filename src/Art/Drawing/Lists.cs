using System.Text.Json;

namespace Art;

/// <summary>The content's lists, as far as names and sizes are drawn that stand there.</summary>
static class Lists
{
    public static IEnumerable<JsonElement> Read(string list)
    {
        using var file = typeof(Lists).Assembly.GetManifestResourceStream(list + ".json")!;
        return JsonDocument.Parse(file, new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip }).RootElement
            .EnumerateArray();
    }
}
