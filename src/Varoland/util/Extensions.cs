using System.Globalization;

namespace Varoland;

public static class VectorExtensions
{
    public static Vector3 Floor(this Vector3 position, float stepSize = 1) =>
        stepSize * new Vector3(MathF.Floor(position.X / stepSize), MathF.Floor(position.Y / stepSize), MathF.Floor(position.Z / stepSize));

    public static Vector3 Round(this Vector3 position, float stepSize = 1) =>
        stepSize * new Vector3(MathF.Round(position.X / stepSize), MathF.Round(position.Y / stepSize), MathF.Round(position.Z / stepSize));

    public static Vector2 Invert(this Vector2 vector) => new(vector.Y, vector.X);

    /// <summary>The point of the ground below a cell or a place of the floor.</summary>
    public static Vector3 SwitchYZ(this Vector2 vector) => new(vector.X, 0, vector.Y);

    /// <summary>From where the pointer is to where it was pressed, in pixels.</summary>
    public static Vector2 GetDragDelta(this PointerEvent data) => data.PressPosition - data.Position;

    public static Vector3 SwitchYZ(this Vector3 vector) => new(vector.X, vector.Z, vector.Y);

    /// <summary>Radius, polar angle and azimuth as a point.</summary>
    public static Vector3 FromSpherical(this Vector3 vector)
    {
        float across = MathF.Sin(vector.Y + MathF.PI / 2);
        return vector.X * new Vector3(MathF.Cos(vector.Z) * across, MathF.Sin(vector.Z) * across, MathF.Cos(vector.Y + MathF.PI / 2));
    }
}

public static class ColorExtensions
{
    public static void SetAlpha(this Graphic image, float a) => image.Color = image.Color.WithAlpha(a);

    /// <summary>For marks in texts: # and six digits, without alpha.</summary>
    public static string ToHex(this Color color) => "#" + color.WithAlpha(1).ToDigits();

    /// <summary>Six or eight digits, with or without a #.</summary>
    public static Color ToColor(this string hexStr) => Color.Parse(hexStr);

    /// <summary>The colour at a part from 0 to 1 of the way through colours that lie evenly apart.</summary>
    public static Color At(this IReadOnlyList<Color> gradient, float part)
    {
        float way = Math.Clamp(part, 0, 1) * (gradient.Count - 1);
        int from = Math.Min((int)way, Math.Max(0, gradient.Count - 2));
        return Color.Lerp(gradient[from], gradient[Math.Min(from + 1, gradient.Count - 1)], way - from);
    }
}

public static class StringExtensions
{
    /// <summary>Where a text occurs for the n-th time, counted from 1.</summary>
    public static int IndexOfNth(this string str, string value, int n)
    {
        int at = -value.Length;
        for (int i = 0; i < n; i++)
        {
            at = str.IndexOf(value, at + value.Length, StringComparison.Ordinal);
            if (at < 0)
                return -1;
        }
        return at;
    }

    /// <summary>The first letter large, the others small.</summary>
    public static string ToNormal(this string str) =>
        str.Length == 0 ? str : char.ToUpper(str[0], CultureInfo.CurrentCulture) + str[1..].ToLower(CultureInfo.CurrentCulture);

    /// <summary>Large letters only, as on a sign. Greek ones lose their accents.</summary>
    public static string ToCapitals(this string str)
    {
        const string accented = "ΆΈΉΊΌΎΏΐΰ",
            plain = "ΑΕΗΙΟΥΩΪΫ";
        return string.Concat(
            str.ToUpper(CultureInfo.CurrentCulture).Select(static c => accented.IndexOf(c) is >= 0 and var i ? plain[i] : c)
        );
    }

    public static int ToInt(this string? str, int defaultValue) =>
        int.TryParse(str, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : defaultValue;
}

public static class MathExtensions
{
    /// <summary>A number within a part of itself above or below.</summary>
    public static float Randomize(float value, float range) => value + value * range * (2 * (float)Host.Current.Random.NextDouble() - 1);

    /// <summary>Whole days since 1970.</summary>
    public static int GetTotalDays(DateTime date) => (int)(date - DateTime.UnixEpoch).TotalDays;
}

public static class EnumExtensions
{
    public static T Parse<T>(string? value, T defaultValue)
        where T : struct, Enum => Enum.TryParse(value, true, out T found) ? found : defaultValue;
}

public static class ScopeExtensions
{
    /// <summary>Sets something up in place.</summary>
    public static T Also<T>(this T self, Action<T> block)
    {
        block(self);
        return self;
    }
}

public static class TextureExtensions
{
    /// <summary>Makes a picture as large as fits into its parent, in its own proportions; padding is a part of the parent's size.</summary>
    public static Vector2 SizeToParent(this Image image, float padding = 0)
    {
        var rect = image.Object.Rect!;
        if (image.Picture is not { } picture)
            return rect.Size = Vector2.Zero;
        if (image.Object.Parent?.Rect is not { } parent)
            return rect.Size;
        var room = parent.Size;
        if (MathF.Round(image.Object.LocalAngles.Z) % 180 is 90 or -90)
            room = room.Invert();
        room *= 1 - padding;
        float scale = Math.Min(room.X / picture.Bounds.Width, room.Y / picture.Bounds.Height);
        return rect.Size = new(picture.Bounds.Width * scale, picture.Bounds.Height * scale);
    }
}

public static class ObjectExtensions
{
    public static void SetVisible(this SceneObject obj, bool visible) => obj.Active = visible;

    public static void SetVisible(this Component component, bool visible) => component.Object.Active = visible;

    public static bool IsVisible(this SceneObject obj) => obj.IsActiveInHierarchy;

    public static void SetLayer(this SceneObject obj, int layer, bool recursively)
    {
        if (recursively)
            obj.SetLayerBelow(layer);
        else
            obj.Layer = layer;
    }
}
