using System.Globalization;

namespace Art.Sound;

/// <summary>
/// One player of the band: instrument, place between the ears (-1 to 1), share of room, chorus,
/// and the note around which it lays its chords.
/// </summary>
public sealed record Part(string Name, Instrument Play, float Gain, float Pan, float Room,
    bool Chorus, int Middle, bool Drum);

/// <summary>One note in the loop. Times are in beats; 'Line' tells which written line it came from.</summary>
public readonly record struct Note(double Start, double Length, int Part, int Midi, float Force, string Line);

/// <summary>
/// A piece of music, written as text:
///   tempo 104 / beats 4 / swing 58 / level -3
///   part NAME INSTRUMENT dB pan room [chorus] [middle note]
///   section A, then its lines:  chords F | Dm7 G7     tune = a4_ g a . |     strum ~ ..x...x.
///   play A marimba:tune guitar:strum flute:tune+12@-3
/// Notes keep their octave until another one is named; "_" holds for one more step, "." rests, "!" accents,
/// "'" shortens. Steps are eighths. In patterns x plays the chord (X louder, o softer), d and u strum it
/// down and up, 1 2 3 are its voices; r t q play root, third and fifth in the bass, a leads to the next root.
/// </summary>
public sealed class Score
{
    readonly record struct Written(int Step, int Length, int Midi, float Force, float Held = 1);

    sealed class Section
    {
        public List<(int Step, Chord Chord)> Chords = [];
        public Dictionary<string, List<Written>> Lines = [];
        public int Steps;
    }

    readonly Dictionary<string, string> patterns = [];
    readonly Dictionary<string, Section> sections = [];
    readonly Dictionary<int, VoiceLeading> leading = [];
    readonly Dice dice = new(7);
    double swing = 0.5;
    int steps;

    public double Tempo { get; private set; } = 100;
    public int Beats { get; private set; } = 4;
    public float Level { get; private set; } = 1;
    public double Length { get; private set; }
    public List<Part> Parts { get; } = [];
    public List<Note> Notes { get; } = [];
    public List<(double Start, Chord Chord)> Chords { get; } = [];

    public Score(string text)
    {
        Section? section = null;
        const StringSplitOptions clean = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;
        foreach (string row in text.ReplaceLineEndings("\n").Replace("\\\n", " ").Split('\n', clean))
        {
            var words = row.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            double Number(int i) => double.Parse(words[i], CultureInfo.InvariantCulture);
            switch (words[0])
            {
                case "tempo": Tempo = Number(1); break;
                case "beats": Beats = (int)Number(1); break;
                case "swing": swing = Number(1) / 100; break;
                case "level": Level = Tune.Gain(Number(1)); break;
                case "part": Parts.Add(ReadPart(words)); break;
                case "section": section = sections[words[1]] = new Section(); break;
                case "chords": ReadChords(section!, words[1..]); break;
                case "play": Arrange(sections[words[1]], words[2..]); break;
                default:
                    if (words[1] == "~") patterns[words[0]] = string.Concat(words[2..]).Replace("|", "");
                    else ReadNotes(section!, words[0], words[2..]);
                    break;
            }
        }
        Notes.Sort((a, b) => a.Start.CompareTo(b.Start));
    }

    static Part ReadPart(string[] words)
    {
        float Number(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
        string middle = words.Length > 6 && words[^1] != "chorus" ? words[^1] : "c4";
        bool drum = Instruments.Drums.TryGetValue(words[2], out var play);
        if (play == null && !Instruments.Melodic.TryGetValue(words[2], out play))
            throw new FormatException($"No instrument '{words[2]}'");
        return new Part(words[1], play, Tune.Gain(Number(3)), Number(4) / 100, Number(5) / 100,
            words.Contains("chorus"), Tune.Midi(middle), drum);
    }

    void ReadChords(Section section, string[] words)
    {
        var bars = string.Join(' ', words).Split('|', StringSplitOptions.TrimEntries);
        foreach (string bar in bars)
        {
            var signs = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (int i = 0; i < signs.Length; i++)
                section.Chords.Add((section.Steps + i * Beats * 2 / signs.Length, Chord.Parse(signs[i])));
            section.Steps += Beats * 2;
        }
    }

    void ReadNotes(Section section, string name, string[] words)
    {
        if (!section.Lines.TryGetValue(name, out var line)) section.Lines[name] = line = [];
        int step = line.Count == 0 ? 0 : line[^1].Step + line[^1].Length, octave = 4;
        foreach (string word in words)
        {
            if (word == "|")
            {
                if (step % (Beats * 2) != 0)
                    throw new FormatException($"{name}: bar {step / (Beats * 2) + 1} is uneven");
                continue;
            }
            int length = 1 + word.Count(c => c == '_');
            string note = word.TrimEnd('_', '!', '\'');
            if (note == ".")
            {
                line.Add(new Written(step, length, 0, 0));
                step += length;
                continue;
            }
            if (char.IsDigit(note[^1])) octave = note[^1] - '0';
            else note += octave;
            int midi = Tune.Midi(note);
            // A tune grows a little as it climbs.
            float force = (word.Contains('!') ? 0.95f : step % 2 == 0 ? 0.76f : 0.66f) + (midi - 72) * 0.006f;
            line.Add(new Written(step, length, midi, force, word.Contains('\'') ? 0.45f : 1));
            step += length;
        }
        if (step > section.Steps) throw new FormatException($"{name} is longer than its chords");
    }

    // Eighths come in pairs of which the first takes more than its half.
    double Beat(int step) => step / 2 + (step % 2 == 0 ? 0 : swing);

    void Arrange(Section section, string[] players)
    {
        foreach (var (step, chord) in section.Chords) Chords.Add((Beat(steps + step), chord));
        var heard = new HashSet<string>();
        foreach (string player in players)
        {
            var halves = player.Split(':');
            int part = Parts.FindIndex(p => p.Name == halves[0]);
            if (part < 0) throw new FormatException($"No part '{halves[0]}'");
            string line = halves[^1];
            float gain = 1;
            int shift = 0;
            if (line.IndexOf('@') is > 0 and int at)
            {
                gain = Tune.Gain(double.Parse(line[(at + 1)..], CultureInfo.InvariantCulture));
                line = line[..at];
            }
            if (line.IndexOfAny(['+', '-']) is > 0 and int sign)
            {
                shift = int.Parse(line[sign..], CultureInfo.InvariantCulture);
                line = line[..sign];
            }
            // The first instrument of a line leads it; the others only colour it.
            string role = heard.Add(line) ? line : line + " doubled";
            if (section.Lines.TryGetValue(line, out var notes))
                foreach (var note in notes.Where(n => n.Midi > 0))
                    Put(note.Step, note.Length, part, note.Midi + shift, note.Force * gain, role, note.Held);
            else PlayPattern(section, part, patterns[line], line, gain);
        }
        steps += section.Steps;
        Length = steps / 2.0;
    }

    void Put(int step, int length, int part, int midi, float force, string line, float held = 1, double late = 0)
    {
        double start = Beat(steps + step) + late, end = Beat(steps + step + length);
        // Players are never exactly together, nor equally strong.
        start += Math.Max(0, dice.Between(-0.004f, 0.012f));
        force *= dice.Between(0.92f, 1.04f);
        Notes.Add(new Note(start, (end - start) * 0.94 * held, part, midi, force, line));
    }

    void PlayPattern(Section section, int part, string pattern, string line, float gain)
    {
        if (!leading.TryGetValue(part, out var lead)) leading[part] = lead = new VoiceLeading(Parts[part].Middle);
        int[] voices = [];
        int chordAt = -1;
        for (int step = 0; step < section.Steps; step++)
        {
            while (chordAt + 1 < section.Chords.Count && section.Chords[chordAt + 1].Step <= step)
                voices = lead.Next(section.Chords[++chordAt].Chord);
            char sign = pattern[step % pattern.Length];
            if (sign is '.' or '_') continue;
            int next = chordAt + 1 < section.Chords.Count ? section.Chords[chordAt + 1].Step : section.Steps;
            int length = 1;
            while (step + length < next && pattern[(step + length) % pattern.Length] == '_') length++;
            float force = gain * (sign switch { 'X' => 0.95f, 'o' => 0.45f, 'u' => 0.55f, _ => 0.7f });
            if (Parts[part].Drum) Put(step, 1, part, 60, force, line);
            else if (sign is >= '1' and <= '3') Put(step, length, part, voices[sign - '1'], force, line);
            else if ("rtqa".Contains(sign)) Put(step, length, part, Low(section, chordAt, sign), force, line);
            else
                for (int i = 0; i < 3; i++)
                {
                    double late = sign switch { 'd' => i * 0.028, 'u' => (2 - i) * 0.024, _ => 0 };
                    Put(step, length, part, voices[i], force * 0.7f, line, 1, late);
                }
        }
    }

    static int Low(Section section, int at, char sign)
    {
        var chord = section.Chords[at].Chord;
        int root = 40 + ((chord.Bass - 40) % 12 + 12) % 12;
        if (sign == 'r') return root;
        if (sign == 'a')
        {
            int goal = 40 + ((section.Chords[(at + 1) % section.Chords.Count].Chord.Bass - 40) % 12 + 12) % 12;
            return goal > root ? goal - 1 : goal + 1;
        }
        int tone = chord.Root + chord.Tones[sign == 't' ? 1 : 2];
        int note = 38 + ((tone - 38) % 12 + 12) % 12;
        return note - root > 7 ? note - 12 : note;
    }
}
