using System.Numerics;

namespace ZarnWorld;

/// <summary>Fits a fallen body to the actual ground: a slope, stairs, or a curb.</summary>
[Runtime]
sealed class GroundLying
{
    /// <summary>Time that a falling body takes to settle on the ground, in seconds. After that, it lies still.</summary>
    const float FallSeconds = 1.2f;

    /// <summary>Distance between two points at which the ground under the body is measured, in meters.</summary>
    const float Spacing = 0.3f;

    /// <summary>Maximum rise from one point to the next, in meters. Whatever is higher is furniture or a wall.</summary>
    const float MaxRise = 0.35f;

    /// <summary>Maximum drop from one point to the next, in meters.</summary>
    const float MaxDrop = 1.1f;

    float seconds;
    float drop;
    Quaternion slope = Quaternion.Identity;

    /// <param name="start">Point on the ground where the fall began.</param>
    public void Lay(Skeleton body, Vector3 start, int solid)
    {
        if (seconds < FallSeconds)
        {
            seconds += Time.Delta;
            MeasureGround(body, start, solid);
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

    void MeasureGround(Skeleton body, Vector3 start, int solid)
    {
        var (head, hips) = (body.Bones[HumanBones.Head].Position, body.Bones[0].Position);
        var feet = (body.Bones[HumanBones.Sides[0].Foot].Position + body.Bones[HumanBones.Sides[1].Foot].Position) / 2f;
        var along = (head - feet) with { Y = 0f };
        if (along.LengthSquared() < 0.25f)
            return;
        var (up, middle) = Ground(hips, start, solid);
        var (_, high) = Ground(head, start, solid);
        var (_, low) = Ground(feet, start, solid);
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
        drop = MathF.Max(low + (high - low) * share, middle) - start.Y;
    }

    /// <summary>
    /// Follows the ground from the start of the fall to a point under the body. Slopes and stairs lift the body, but a desk doesn't.
    /// </summary>
    static (Vector3 Up, float Height) Ground(Vector3 under, Vector3 start, int solid)
    {
        var (up, height) = (Vector3.UnitY, start.Y);
        var count = (int)MathF.Ceiling(((under - start) with { Y = 0f }).Length() / Spacing);
        for (var i = 1; i <= count; i++)
        {
            var above = Vector3.Lerp(start, under, (float)i / count) with { Y = height + MaxRise };
            if (!Physics.Raycast(above, -Vector3.UnitY, out var hit, MaxRise + MaxDrop, solid))
                continue;
            up = hit.Normal.Y > 0.5f ? hit.Normal : Vector3.UnitY;
            height = hit.Point.Y;
        }
        return (up, height);
    }
}
