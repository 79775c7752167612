/*
 * Turns a control's state into the colour for its picture: Of picks one of the record's colours
 * and scales it by Multiplier, while FadeSeconds is only carried along for readers.
 */
namespace Engine;

public enum ControlState
{
    Normal,
    Highlighted,
    Pressed,
    Selected,
    Disabled,
}

/// <summary>Colours that a control's picture is multiplied with.</summary>
public sealed record StateColors(
    Color Normal,
    Color Highlighted,
    Color Pressed,
    Color Selected,
    Color Disabled,
    float Multiplier = 1,
    float FadeSeconds = 0.1f
)
{
    public static readonly StateColors None = new(Color.White, Color.White, Color.White, Color.White, Color.White);

    public static readonly StateColors Default = new(Color.White, Color.White, Color.Parse("C8C8C8"), Color.White, Color.Parse("C8C8C880"));

    public Color Of(ControlState state)
    {
        // Normal and undefined values land in the last arm, so no state throws.
        var color = state switch
        {
            ControlState.Highlighted => Highlighted,
            ControlState.Pressed => Pressed,
            ControlState.Selected => Selected,
            ControlState.Disabled => Disabled,
            _ => Normal,
        };
        // Alpha is left out: a Multiplier of 2 doubles red, green and blue but keeps the opacity.
        return Multiplier == 1 ? color : new(color.R * Multiplier, color.G * Multiplier, color.B * Multiplier, color.A);
    }
}
