namespace Varoland;

/// <summary>An edge of something on the screen or the floor.</summary>
public enum IsoDirection
{
    NORTH,
    EAST,
    SOUTH,
    WEST,
}

/// <summary>Where the mascot stands, from left to right.</summary>
public enum PembyPosition
{
    FAR_LEFT,
    LEFT,
    CENTER,
    RIGHT,
    FAR_RIGHT,
}

public static class PembyPositionExtention
{
    /// <summary>Parts of the window's width, for a narrow, a middle and a wide one.</summary>
    public static float[] GetRelativePosition(this PembyPosition position) =>
        position switch
        {
            PembyPosition.FAR_LEFT => [0.13f, 0.13f, 0.13f],
            PembyPosition.LEFT => [0.3f, 0.3f, 0.3f],
            PembyPosition.RIGHT => [0.7f, 0.7f, 0.7f],
            PembyPosition.FAR_RIGHT => [0.87f, 0.89f, 0.87f],
            _ => [0.5f, 0.5f, 0.5f],
        };
}

/// <summary>One bubble of the mascot: what it says, and where. Without a place of its own it hangs beside the mascot.</summary>
public sealed class HelpEntity : Entity
{
    HelpTag m_Item;

    public HelpTag Item
    {
        get => m_Item;
        set => (m_Item, m_ID) = (value, value.ToString());
    }

    /// <summary>Said next, when this one was closed.</summary>
    public HelpTag Follower { get; set; }
    public bool HasFollower => Follower != HelpTag.NONE;

    /// <summary>The bubble's middle as a part of the window's width, for a narrow, a middle and a wide one.</summary>
    public float[] ScreenPositionXArray { get; set; } = [];

    /// <summary>
    /// In windows wider than 16:9 it keeps its distance from the left edge at 0, from the middle, or from the right edge at 1: what it
    /// points at does the same.
    /// </summary>
    public float HangsOn { get; set; } = 0.5f;

    /// <summary>As a part of the window's height, from the top.</summary>
    public float ScreenPositionY { get; set; } = 0.9f;

    /// <summary>What of the bubble is there: its top at 0, its lower edge at 1.</summary>
    public float SnapPosition { get; set; } = 1;

    /// <summary>The edge on which the bubble's tip sits, and where on it, from the left or the top.</summary>
    public IsoDirection PointerDirection { get; set; } = IsoDirection.WEST;
    public float PointerPosition { get; set; } = 0.7f;

    public PembyPosition PembyPosition { get; set; }
    public bool DontShowPemby { get; set; }

    /// <summary>The first is the main text. Without any, the text is found by the tag.</summary>
    public string[] TextKeys
    {
        get => field.Length > 0 ? field : ["help_" + Item.ToString().ToLowerInvariant()];
        set;
    } = [];

    /// <summary>
    /// What it speaks of, as "Screen/Thing". The bubble then hangs beside that and points at it, from the side that its tip's edge tells, or
    /// else from where there is room. Without any, the places above hold.
    /// </summary>
    public string About { get; set; } = "";

    /// <summary>That thing, while it can be seen.</summary>
    public RectTransform? FindThing() =>
        About.Split('/') is [var screen, var name]
            ? TheUI?.CanvasScreen.Object.Find(screen, inactive: false)?.Find(name, inactive: false)?.Rect
            : null;

    /// <summary>Pictures beside the texts, in their order.</summary>
    public string[] SpritePath { get; set; } = [];

    public override string ToString() =>
        $"Help[{RecordText.Inner(base.ToString())}, Item: {Item}, Follower: {Follower}, "
        + $"ScreenPositionXArray: {ScreenPositionXArray.ToCString()}, ScreenPositionY: {ScreenPositionY}, InvertSnap: {SnapPosition}, "
        + $"PointerPosition: {PointerPosition}, PointerDirection: {PointerDirection}, PembyPosition: {PembyPosition}, "
        + $"TextKeys: {TextKeys.ToCString()}, ImageResIds: {SpritePath.ToCString()}]";
}
