namespace Engine;

/// <summary>
/// Hebrew and Arabic are read from right to left, but numbers and other scripts among them aren't. The level of a letter says how often
/// the order is turned around it: those with an odd one run to the left.
/// </summary>
public static class ReadingOrder
{
    const byte LEFTWARD = 1,
        TURNED_BACK = 2;

    /// <summary>A level for each character; nothing if all of them run to the right, as nearly always.</summary>
    /// <param name="isOurs">A sentence of the game begins at the left, also with somebody's name.</param>
    public static byte[]? LevelsOf(string text, bool isOurs)
    {
        if (!text.Any(IsLeftward))
            return null;
        bool whole = !isOurs && IsLeftward(text.FirstOrDefault(char.IsLetter));
        byte ground = whole ? LEFTWARD : (byte)0,
            rightward = whole ? TURNED_BACK : (byte)0;
        byte[] levels = new byte[text.Length];
        bool word = whole,
            wordBefore = whole;
        int gap = 0;
        for (int i = 0; i < text.Length; i++)
        {
            bool isDigit = char.IsDigit(text[i]);
            if (!isDigit && !IsLeftward(text[i]) && !char.IsLetter(text[i]))
                continue;
            // A number belongs to the word before it.
            if (!isDigit)
                word = IsLeftward(text[i]);
            levels[i] =
                !word ? rightward
                : isDigit ? TURNED_BACK
                : LEFTWARD;
            // What stands between words goes with them if they agree, else with the whole. "1.250" is one number.
            bool isInNumber = isDigit && i == gap + 1 && gap > 0 && char.IsDigit(text[gap - 1]) && text[gap] != ' ';
            levels
                .AsSpan(gap, i - gap)
                .Fill(
                    word != wordBefore ? ground
                    : isInNumber || !word ? levels[i]
                    : LEFTWARD
                );
            (wordBefore, gap) = (word, i + 1);
        }
        levels.AsSpan(gap).Fill(ground);
        return levels;
    }

    /// <summary>Puts parts of a line into the order in which they are seen.</summary>
    public static void Arrange(Span<int> parts, Func<int, byte> levelOf)
    {
        for (byte level = TURNED_BACK; level > 0; level--)
        for (int from = 0, to; from < parts.Length; from = to + 1)
        {
            for (to = from; to < parts.Length && levelOf(parts[to]) >= level; )
                to++;
            parts[from..to].Reverse();
        }
    }

    static bool IsLeftward(char c) => c is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');
}
