namespace Engine;

/// <summary>Saves a clip, once through, for other programs to play: 16 bits, two channels.</summary>
public static class WaveFile
{
    const int Header = 36;
    const int BytesAPair = 4;

    public static void Save(AudioClip clip, string file)
    {
        var sound = new float[(int)Math.Ceiling(clip.Seconds * Speaker.Rate) * 2];
        int length = clip.Open().Read(sound) * sizeof(short);
        using var to = new BinaryWriter(File.Create(file));
        to.Write("RIFF"u8);
        to.Write(Header + length);
        to.Write("WAVEfmt "u8);
        to.Write(16);
        to.Write((short)1);
        to.Write((short)2);
        to.Write(Speaker.Rate);
        to.Write(Speaker.Rate * BytesAPair);
        to.Write((short)BytesAPair);
        to.Write((short)16);
        to.Write("data"u8);
        to.Write(length);
        foreach (float value in sound.AsSpan(0, length / sizeof(short)))
            to.Write((short)(Math.Clamp(value, -1, 1) * short.MaxValue));
    }
}
