using System.Numerics;

namespace ZarnWorld;

/// <summary>Fits a fallen body to the actual ground: a slope, stairs, or a curb.</summary>
[Runtime]
sealed class GroundLying
{
    /// <summary>Time that a falling body takes to settle on the ground, in seconds. After that, it lies still.</summary>
    const float FallSeconds = 1.2f;

    /// <summary>How far above and below the start of the fall to search for the ground, in meters.</summary>
    const float Reach = 1.1f;

    float seconds;
    float drop;
    Quaternion slope = Quaternion.Identity;

    /// <param name="level">Height of the ground where the fall began.</param>
    public void Lay(Skeleton body, float level, int solid)
    {
        if (seconds < FallSeconds)
        {
            seconds += Time.Delta;
            MeasureGround(body, level, solid);
        }
        var share = Distance.Ease(seconds, 0.25f * FallSeconds, FallSeconds);
        if (share <= 0f)
            return;
        var hips = body.Bones[0];
        hips.Position += new Vector3(0f, drop * share, 0f);
        hips.Rotation = Quaternion.Normalize(Quaternion.Slerp(Quaternion.Identity, slope, share) * hips.Rotation);
    }

    public void Forget()
    {
        if (seconds > 0f)
        {
            seconds = 0f;
            drop = 0f;
            slope = Quaternion.Identity;
        }
    }

    void MeasureGround(Skeleton body, float level, int solid)
    {
        var (head, hips) = (body.Bones[HumanBones.Head].Position, body.Bones[0].Position);
        var feet = (body.Bones[HumanBones.Sides[0].Foot].Position + body.Bones[HumanBones.Sides[1].Foot].Position) / 2f;
        var along = (head - feet) with { Y = 0f };
        if (along.LengthSquared() < 0.25f)
            return;
        var (up, middle) = Ground(hips, level, solid);
        var (_, high) = Ground(head, level, solid);
        var (_, low) = Ground(feet, level, solid);
        // Lengthwise, the body follows the ground under its head and feet. Crosswise, it follows the ground under its hips.
        var flat = Vector3.Normalize(along);
        var direction = Vector3.Normalize(along with { Y = high - low });
        var across = Vector3.Cross(Vector3.UnitY, flat);
        across = Vector3.Normalize(across - up * Vector3.Dot(across, up));
        slope = Quaternion.Normalize(
            Rotations.Look(direction, Vector3.Cross(direction, across)) * Quaternion.Conjugate(Rotations.Look(flat))
        );
        // Keep the hips above a ridge under them.
        var share = Math.Clamp(Vector3.Dot((hips - feet) with { Y = 0f }, flat) / along.Length(), 0f, 1f);
        drop = MathF.Max(low + (high - low) * share, middle) - level;
    }

    static (Vector3 Up, float Height) Ground(Vector3 under, float level, int solid)
    {
        if (Physics.Raycast(under with { Y = level + Reach }, -Vector3.UnitY, out var hit, 2f * Reach, solid))
            return (hit.Normal.Y > 0.5f ? hit.Normal : Vector3.UnitY, hit.Point.Y);
        return (Vector3.UnitY, level);
    }
}
