/*
 * Reads the whole clip into memory first, because the RIFF header, written by hand, states the
 * length before the samples.
 */
namespace Engine;

/// <summary>Saves a clip, once through, for other programs to play: 16 bits, two channels.</summary>
public static class WaveFile
{
    /// <summary>
    /// Bytes between the RIFF size field and the samples: 4 for WAVE, 24 for the format block, 8
    /// for the data block's head.
    /// </summary>
    const int HEADER = 36;
    const int BYTES_A_PAIR = 4;

    public static void Save(AudioClip clip, string file)
    {
        var sound = new float[(int)Math.Ceiling(clip.Seconds * Speaker.RATE) * 2];
        // Read counts floats and each becomes one short: 88200 floats make 176400 bytes.
        int length = clip.Open().Read(sound) * sizeof(short);
        using var to = new BinaryWriter(File.Create(file));
        to.Write("RIFF"u8);
        to.Write(HEADER + length);
        to.Write("WAVEfmt "u8);
        to.Write(16);
        to.Write((short)1);
        to.Write((short)2);
        to.Write(Speaker.RATE);
        to.Write(Speaker.RATE * BYTES_A_PAIR);
        to.Write((short)BYTES_A_PAIR);
        to.Write((short)16);
        to.Write("data"u8);
        to.Write(length);
        foreach (float value in sound.AsSpan(0, length / sizeof(short)))
            to.Write((short)(Math.Clamp(value, -1, 1) * short.MaxValue));
    }
}
