using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// A limb that can be hit, shaped like a capsule around its bone. It is tested only when a shot passes, because a collider would cost time
/// in every physics step.
/// </summary>
public sealed class BodyPartHealth : Component, IHitListener
{
    /// <summary>Takes the damage instead of the character that the limb belongs to.</summary>
    public CharacterHealth? TargetOveride;

    public float DamageScale = 1f;

    /// <summary>One end of the capsule, in the bone's local space.</summary>
    public Vector3 Start;

    /// <summary>The other end of the capsule, in the bone's local space.</summary>
    public Vector3 End;

    public float Radius = 0.08f;

    [Runtime]
    CharacterHealth? target;

    protected override void OnEnabled()
    {
        target = TargetOveride.Alive() ?? GetComponentInParent<CharacterHealth>(includeInactive: true);
        target?.Add(this);
    }

    /// <summary>Removes the limb even if the whole character is disabled, so that invisible limbs don't stop bullets.</summary>
    protected override void OnDisabled() => target?.Remove(this);

    /// <summary>Passes the hit on to the character.</summary>
    public void OnHit(Hit hit)
    {
        if (target)
            (hit with { Damage = hit.Damage * DamageScale }).SendTo(target.SceneObject);
    }

    /// <param name="distance">Maximum distance of a hit, in meters. Receives the actual distance.</param>
    internal bool Raycast(Vector3 from, Vector3 direction, ref float distance, ref ShotHit shotHit)
    {
        var (start, end) = (Transform.TransformPoint(Start), Transform.TransformPoint(End));
        // Find the closest points of the ray and the bone.
        var (bone, offset) = (end - start, from - start);
        var (length, slope) = (bone.LengthSquared(), Vector3.Dot(direction, bone));
        var across = length - slope * slope;
        var along = across < 1e-6f ? 0f : (Vector3.Dot(offset, bone) - slope * Vector3.Dot(offset, direction)) / across;
        var nearest = start + bone * Math.Clamp(along, 0f, 1f);
        var ahead = Vector3.Dot(nearest - from, direction);
        var aside = Vector3.DistanceSquared(from + direction * ahead, nearest);
        if (ahead < 0f || aside > Radius * Radius)
            return false;
        var skin = MathF.Max(ahead - MathF.Sqrt(Radius * Radius - aside), 0f);
        if (skin >= distance)
            return false;
        var point = from + direction * skin;
        var outward = point - nearest;
        distance = skin;
        shotHit = new(SceneObject, point, outward.LengthSquared() > 1e-8f ? Vector3.Normalize(outward) : -direction, skin);
        return true;
    }
}
