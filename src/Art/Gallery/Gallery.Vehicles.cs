namespace Art;

public static partial class Gallery
{
    const string VEHICLE_FOLDER = "Textures/Vehicles/";

    /// <summary>
    /// A vehicle around the near corner of its ground, with its shadow. Its colours are places in <see cref="Vehicles.Colors"/>. It lies
    /// along y, or along x when turned, and drives towards the camera or away from it.
    /// </summary>
    public static string VehicleOf(Ride kind, int body, int accent, bool away = false, bool turned = false) =>
        $"{VEHICLE_FOLDER}{kind}_{body}_{accent}{(away ? "_back" : "")}{(turned ? "_" + TURNED : "")}";

    static Drawing? FindVehicle(string path)
    {
        if (!path.StartsWith(VEHICLE_FOLDER, StringComparison.OrdinalIgnoreCase)) return null;
        if (path[VEHICLE_FOLDER.Length..].ToLowerInvariant().Split('_') is not [var name, var first, var second, .. var view]
            || !Enum.TryParse<Ride>(name, ignoreCase: true, out var kind) || !int.TryParse(first, out int body)
            || !int.TryParse(second, out int accent)) return null;
        var colors = Vehicles.Colors;
        var stage = new Stage();
        Structures.Drive(stage, kind, 0, 0, colors[body % colors.Length], colors[accent % colors.Length], view.Contains(TURNED),
            view.Contains("back"));
        return Standing(stage.Things[0]);
    }
}
