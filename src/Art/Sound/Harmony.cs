namespace Art.Sound;

/// <summary>A chord by its usual sign: "F", "Dm7", "Bbmaj7", "C7sus", "F/A". Tones count from the root.</summary>
public sealed record Chord(int Root, int Bass, int[] Tones)
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10],
        ["sus"] = [0, 5, 7], ["7sus"] = [0, 5, 7, 10], ["add9"] = [0, 4, 7, 14],
    };

    public static Chord Parse(string sign)
    {
        var halves = sign.Split('/');
        int root = (Tune.Class(halves[0], out int next) + 12) % 12;
        int bass = halves.Length > 1 ? (Tune.Class(halves[1], out _) + 12) % 12 : root;
        return new Chord(root, bass, Kinds[halves[0][next..]]);
    }
}

/// <summary>
/// Finds three inner voices for a chord that move as little as possible from the chord before.
/// The bass has the root already, so fuller chords leave it out and keep what gives them colour.
/// </summary>
public sealed class VoiceLeading(int middle)
{
    int[]? before;
    int bassBefore;

    public int[] Next(Chord chord)
    {
        int[] best = [];
        double least = double.MaxValue;
        foreach (var set in Sets(chord))
            for (int low = middle - 9; low <= middle + 3; low++)
                for (int turn = 0; turn < 3; turn++)
                {
                    if ((low - chord.Root - set[turn]) % 12 != 0) continue;
                    int second = Above(low, chord.Root + set[(turn + 1) % 3]);
                    int third = Above(second, chord.Root + set[(turn + 2) % 3]);
                    int[] voices = [low, second, third];
                    double cost = Cost(voices, chord.Bass);
                    if (cost < least) (least, best) = (cost, voices);
                }
        (before, bassBefore) = (best, chord.Bass);
        return best;
    }

    static IEnumerable<int[]> Sets(Chord chord)
    {
        var t = chord.Tones;
        if (t.Length == 3) return [t];
        return [[t[1], t[2], t[3]], [t[1], t[3], 0]];
    }

    static int Above(int note, int wanted) => note + 1 + ((wanted - note - 1) % 12 + 12) % 12;

    double Cost(int[] voices, int bass)
    {
        double cost = 0.35 * Math.Abs(voices[1] - middle);
        if (voices[1] - voices[0] == 1 || voices[2] - voices[1] == 1) cost += 4;
        if (before == null) return cost;
        for (int i = 0; i < 3; i++)
        {
            int move = voices[i] - before[i];
            cost += Math.Abs(move) + (Math.Abs(move) > 4 ? 3 : 0);
            // Fifths and octaves that march together make voices melt into one.
            if (move != 0 && bass != bassBefore && Locked(voices[i] - bass, before[i] - bassBefore)) cost += 3;
            for (int k = 0; k < i; k++)
                if (move != 0 && Locked(voices[i] - voices[k], before[i] - before[k])) cost += 4;
        }
        return cost;
    }

    static bool Locked(int now, int then)
    {
        int gap = (now % 12 + 12) % 12;
        return gap is 0 or 7 && gap == (then % 12 + 12) % 12;
    }
}
