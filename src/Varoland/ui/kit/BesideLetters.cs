namespace Varoland;

/// <summary>Keeps an icon right before the letters of a label, whatever it says.</summary>
sealed class BesideLetters : Component
{
    string? seen;
    float width;

    public required Text Label { get; init; }
    public float Gap { get; init; }

    protected override void Activated() => Layout.Then(this, Place);

    protected override void EachFrame() => Place();

    void Place()
    {
        var room = Label.Object.Rect!;
        if (ReferenceEquals(seen, Label.Value) && width == room.Width)
            return;
        (seen, width) = (Label.Value, room.Width);
        float letters = Label.Object.LocalPosition.X + Label.InkOfLetters.X;
        Object.LocalPosition = Object.LocalPosition with { X = letters - Gap - Object.Rect!.Width / 2 };
    }
}
