namespace Varoland;

/// <summary>What lies where, for pointer rays and triggers.</summary>
public static class Layers
{
    public static int IGNORE_RAYCAST => Engine.Layers.IGNORE_RAYCAST;
    public static int UI => Of("UI");
    public static int GROUND => Of("Ground");
    public static int PARKING => Of("Parking");
    public static int SUPPLIER => Of("Supplier");
    public static int COMPACTOR => Of("Compactor");
    public static int STAFF_ROOM => Of("StaffRoom");
    public static int WALL => Of("Wall");
    public static int ELEMENT => Of("Element");
    public static int ACTOR => Of("Actor");
    public static int SIGN => Of("Sign");
    public static int ENVIRONMENT_TOY => Of("EnvToy");

    public static int GetMask(int layer) => 1 << layer;

    static int Of(string name) => Host.Current.Layers[name];
}
