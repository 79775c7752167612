using System.Numerics;

namespace Engine;

/// <summary>Turns written as three angles in degrees.</summary>
public static class Angles
{
    const float RADIAN = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * RADIAN, degrees.X * RADIAN, degrees.Z * RADIAN);

    public static Vector3 Of(Quaternion q)
    {
        float sin = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float x = MathF.Asin(sin);
        float y,
            z;
        if (MathF.Abs(sin) > 0.9999f)
        {
            y = MathF.Atan2(-2 * (q.X * q.Z - q.W * q.Y), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Round(x), Round(y), Round(z));

        static float Round(float radians) => MathF.Round(((radians / RADIAN) + 360) % 360, 4);
    }
}
