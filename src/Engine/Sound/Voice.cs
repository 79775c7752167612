namespace Engine;

/// <summary>
/// One sounding clip as the mixing thread knows it. The host's thread only writes its wishes; the mixer follows them within a moment,
/// so that nothing clicks.
/// </summary>
sealed class Voice
{
    readonly float[] read = new float[Speaker.CHUNK * 2 * 4];
    IAudioReader? reader;
    float left;
    float right;
    double place;
    int known;

    public Voice(AudioClip clip, bool loops)
    {
        Loops = loops;
        // The first time, a sound is still to be made.
        Task.Run(() => Volatile.Write(ref reader, clip.Open()));
    }

    public bool Loops { get; }

    // Wishes.
    public volatile float Left;
    public volatile float Right;
    public volatile float Pitch = 1;
    public volatile bool Ends;

    public bool IsDone { get; private set; }

    /// <summary>Adds its next moment to the mix.</summary>
    public void Mix(Span<float> stereo)
    {
        if (Volatile.Read(ref reader) is not { } source)
        {
            IsDone = Ends;
            return;
        }
        int frames = stereo.Length / 2,
            wanted = Math.Min(read.Length / 2, (int)Math.Ceiling(frames * Pitch + place) + 1);
        if (!Fill(source, wanted))
            Ends = true;
        var (toLeft, toRight) = Ends ? (0f, 0f) : (Left, Right);
        float byLeft = (toLeft - left) / frames,
            byRight = (toRight - right) / frames;
        for (int i = 0; i < frames; i++)
        {
            int at = Math.Min((int)place, wanted - 2);
            float part = (float)(place - at);
            left += byLeft;
            right += byRight;
            stereo[i * 2] += (read[at * 2] + (read[at * 2 + 2] - read[at * 2]) * part) * left;
            stereo[i * 2 + 1] += (read[at * 2 + 1] + (read[at * 2 + 3] - read[at * 2 + 1]) * part) * right;
            place += Pitch;
        }
        // What was read but not yet heard is the beginning of the next moment.
        int heard = Math.Min((int)place, wanted);
        known = wanted - heard;
        place -= heard;
        read.AsSpan(heard * 2, known * 2).CopyTo(read);
        IsDone = Ends;
    }

    bool Fill(IAudioReader source, int wanted)
    {
        while (known < wanted)
        {
            int got = source.Read(read.AsSpan(known * 2, (wanted - known) * 2)) / 2;
            known += got;
            if (known >= wanted)
                break;
            if (!Loops)
            {
                read.AsSpan(known * 2, (wanted - known) * 2).Clear();
                known = wanted;
                return false;
            }
            source.Rewind();
        }
        return true;
    }
}
