namespace Engine;

/// <summary>Colours that a control's picture is multiplied with.</summary>
public record struct StateColors(Color Normal, Color Highlighted, Color Pressed, Color Selected, Color Disabled, float Multiplier, float FadeSeconds)
{
    public static readonly StateColors Default = new(Color.White, Color.White, Color.Parse("C8C8C8"), Color.White, Color.Parse("C8C8C880"), 1, 0.1f);

    public readonly Color Of(ControlState state)
    {
        var color = state switch
        {
            ControlState.Highlighted => Highlighted,
            ControlState.Pressed => Pressed,
            ControlState.Selected => Selected,
            ControlState.Disabled => Disabled,
            _ => Normal,
        };
        return new(color.R * Multiplier, color.G * Multiplier, color.B * Multiplier, color.A);
    }
}

public enum ControlState { Normal, Highlighted, Pressed, Selected, Disabled }
