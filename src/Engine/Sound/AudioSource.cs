namespace Engine;

public enum SoundGroup { Effects, Voice, Ambient, Music }
