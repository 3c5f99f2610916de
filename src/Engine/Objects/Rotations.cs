using System.Numerics;

namespace ZarnEngine;

/// <summary>Converts between quaternions and Euler angles in degrees (about z, then x, then y).</summary>
public static class Rotations
{
    const float Degrees = 180f / MathF.PI;

    public static Quaternion FromEuler(Vector3 degrees) => FromEuler(degrees.X, degrees.Y, degrees.Z);

    public static Quaternion FromEuler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y / Degrees, x / Degrees, z / Degrees);

    /// <summary>Each angle is between 0 and 360.</summary>
    public static Vector3 ToEulerAngles(this Quaternion q)
    {
        var sinPitch = 2f * (q.W * q.X - q.Y * q.Z);
        float pitch;
        float yaw;
        float roll;
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            // Gimbal lock: straight up or down, yaw and roll turn about the same axis. Report the whole turn as yaw.
            pitch = MathF.CopySign(90f, sinPitch);
            yaw = 2f * MathF.Atan2(q.Y, q.W) * Degrees;
            roll = 0f;
        }
        else
        {
            pitch = MathF.Asin(sinPitch) * Degrees;
            yaw = MathF.Atan2(2f * (q.W * q.Y + q.X * q.Z), 1f - 2f * (q.X * q.X + q.Y * q.Y)) * Degrees;
            roll = MathF.Atan2(2f * (q.W * q.Z + q.X * q.Y), 1f - 2f * (q.X * q.X + q.Z * q.Z)) * Degrees;
        }
        return new(Positive(pitch), Positive(yaw), Positive(roll));

        static float Positive(float degrees) => degrees < 0f ? degrees + 360f : degrees;
    }

    /// <summary>Returns the rotation that looks along <paramref name="forward"/>, or the identity for a zero vector.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up, z);
        if (x.LengthSquared() < 1e-12f)
            x = Vector3.Normalize(Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(z.Y) : Vector3.UnitY, z));
        else
            x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);
}
