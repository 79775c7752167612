using System.Globalization;

namespace Varoland;

public static class VectorExtensions
{
    public static Vector3 Floor(this Vector3 position, float stepSize = 1) =>
        new(MathF.Floor(position.X / stepSize) * stepSize, MathF.Floor(position.Y / stepSize) * stepSize, MathF.Floor(position.Z / stepSize) * stepSize);

    public static Vector3 Round(this Vector3 position, float stepSize = 1) =>
        new(MathF.Round(position.X / stepSize) * stepSize, MathF.Round(position.Y / stepSize) * stepSize, MathF.Round(position.Z / stepSize) * stepSize);

    public static Vector2 Invert(this Vector2 vector) => new(vector.Y, vector.X);

    /// <summary>The point of the ground below a cell or a place of the floor.</summary>
    public static Vector3 SwitchYZ(this Vector2 vector) => new(vector.X, 0, vector.Y);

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

    /// <summary>Six digits; alpha is left out.</summary>
    public static string ToHex(this Color color) => $"#{color.WithAlpha(1).ToHex()}";

    public static Color ToColor(this string hexStr) => Color.Parse(hexStr);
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
            if (at < 0) return -1;
        }
        return at;
    }

    /// <summary>The first letter large, the others small.</summary>
    public static string ToNormal(this string str) =>
        str.Length == 0 ? str : char.ToUpper(str[0], CultureInfo.CurrentCulture) + str[1..].ToLower(CultureInfo.CurrentCulture);

    public static int ToInt(this string? str, int defaultValue) => int.TryParse(str, out int number) ? number : defaultValue;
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
    public static T Parse<T>(string? value, T defaultValue) where T : struct, Enum => Enum.TryParse(value, true, out T found) ? found : defaultValue;
}

public static class ObjectExtensions
{
    public static void SetVisible(this SceneObject obj, bool visible) => obj.Active = visible;
    public static void SetVisible(this Component component, bool visible) => component.Object.Active = visible;
    public static bool IsVisible(this SceneObject obj) => obj.IsActiveInHierarchy;

    public static void SetLayer(this SceneObject obj, int layer, bool recursively)
    {
        if (recursively) obj.SetLayerBelow(layer);
        else obj.Layer = layer;
    }
}
