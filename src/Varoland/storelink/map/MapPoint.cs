namespace Varoland;

/// <summary>A place on the map, counted in widths of the whole world from its upper left corner.</summary>
public readonly record struct MapPoint(double X, double Y)
{
    public static MapPoint At(double longitude, double latitude)
    {
        // The map ends before the poles, which lie infinitely far away on it.
        double height = Math.Asinh(Math.Tan(Math.Clamp(latitude, -85, 85) * Math.PI / 180));
        return new(longitude / 360 + 0.5, 0.5 - height / (2 * Math.PI));
    }

    public double Longitude => (X - 0.5) * 360;
    public double Latitude => Math.Atan(Math.Sinh((0.5 - Y) * 2 * Math.PI)) * 180 / Math.PI;
}
