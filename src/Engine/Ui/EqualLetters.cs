namespace Engine;

/// <summary>
/// Writes the texts below it equally large, as neighbours in a row should be: those with the same font size all take the size that the one
/// with the least room has.
/// </summary>
public sealed class EqualLetters : Component
{
    readonly List<Text> texts = [];
    int knownTree = -1;

    protected internal override void EachFrame()
    {
        if (knownTree != Host.TreeVersion)
        {
            knownTree = Host.TreeVersion;
            texts.Clear();
            // A row within this one has a size of its own.
            texts.AddRange(Object.AllBelow<Text>().Where(t => t.Above<EqualLetters>() == this));
        }
        foreach (var text in texts)
        {
            float least = text.FontSize;
            foreach (var other in texts)
                if (other.FontSize == text.FontSize)
                    least = Math.Min(least, other.FittingSize);
            text.MostSize = least;
        }
    }
}
