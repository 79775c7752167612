namespace Engine;

/// <summary>
/// Hebrew and Arabic are read from right to left, but numbers and other scripts among them aren't. The level of a letter says how often
/// the order is turned around it: those with an odd one run to the left.
/// </summary>
public static class ReadingOrder
{
    const byte LEFTWARD = 1,
        TURNED_BACK = 2;

    const string OPENING = "([{",
        CLOSING = ")]}",
        IN_NUMBERS = ".,:/+-'’";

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
        bool?[] ways = WaysOf(text, whole);
        bool wordBefore = whole;
        int gap = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (ways[i] is not { } word)
                continue;
            bool isDigit = char.IsDigit(text[i]);
            levels[i] =
                !word ? rightward
                : isDigit ? TURNED_BACK
                : LEFTWARD;
            // What stands between words goes with them if they agree, else with the whole. "1.250" is one number.
            bool isInNumber = isDigit && i == gap + 1 && gap > 0 && char.IsDigit(text[gap - 1]) && IN_NUMBERS.Contains(text[gap]);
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

    /// <summary>Whether what belongs to a word runs to the left; nothing for what stands between words.</summary>
    static bool?[] WaysOf(string text, bool whole)
    {
        bool?[] ways = new bool?[text.Length];
        bool word = whole;
        for (int i = 0; i < text.Length; i++)
            // A number belongs to the word before it.
            if (char.IsDigit(text[i]))
                ways[i] = word;
            else if (IsLeftward(text[i]) || char.IsLetter(text[i]))
                ways[i] = word = IsLeftward(text[i]);
        // Both brackets of a pair go one way: that of the whole if it occurs between them, else that of the words inside and before.
        foreach (var (from, to) in PairsIn(text))
        {
            var inside = ways[from..to];
            if (inside.Contains(whole))
                ways[from] = ways[to] = whole;
            else if (inside.Contains(!whole))
                ways[from] = ways[to] = Array.FindLast(ways[..from], static w => w != null) ?? whole;
        }
        return ways;
    }

    static IEnumerable<(int From, int To)> PairsIn(string text)
    {
        var (open, pairs) = (new Stack<int>(), new List<(int From, int To)>());
        for (int i = 0; i < text.Length; i++)
            if (OPENING.Contains(text[i]))
                open.Push(i);
            else if (CLOSING.IndexOf(text[i]) is >= 0 and var kind && open.Any(o => text[o] == OPENING[kind]))
            {
                while (text[open.Peek()] != OPENING[kind])
                    open.Pop();
                pairs.Add((open.Pop(), i));
            }
        return pairs.Order();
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
