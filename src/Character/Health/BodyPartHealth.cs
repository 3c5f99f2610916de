using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// A limb that can be hit, below somebody with health. It is a capsule that goes along with its bone and is looked at only when a shot
/// passes: limbs that the physics had to follow would cost something in each step.
/// </summary>
public sealed class BodyPartHealth : Component, IHitListener
{
    /// <summary>Whose health it is, if not that of who is above it.</summary>
    public CharacterHealth? TargetOveride;
    public float DamageScale = 1f;

    /// <summary>From end to end, in the bone's own space; metres.</summary>
    public Vector3 Start,
        End;
    public float Radius = 0.08f;

    [Runtime]
    CharacterHealth? target;

    protected override void OnEnabled()
    {
        target = TargetOveride.Alive() ?? GetComponentInParent<CharacterHealth>(includeInactive: true);
        target?.Add(this);
    }

    /// <summary>Also when the whole figure is gone: else its ghost would stop bullets.</summary>
    protected override void OnDisabled() => target?.Remove(this);

    /// <summary>On to the whole figure.</summary>
    public void OnHit(Hit hit)
    {
        if (target)
            (hit with { Damage = hit.Damage * DamageScale }).SendTo(target.SceneObject);
    }

    /// <param name="distance">Metres that are still of interest; becomes those to the skin.</param>
    internal bool Meets(Vector3 from, Vector3 direction, ref float distance, ref Met met)
    {
        var (start, end) = (Transform.TransformPoint(Start), Transform.TransformPoint(End));
        // The points of ray and bone that lie nearest to each other.
        var (bone, way) = (end - start, from - start);
        var (length, slope) = (bone.LengthSquared(), Vector3.Dot(direction, bone));
        var across = length - slope * slope;
        var along = across < 1e-6f ? 0f : (Vector3.Dot(way, bone) - slope * Vector3.Dot(way, direction)) / across;
        var nearest = start + bone * Math.Clamp(along, 0f, 1f);
        var ahead = Vector3.Dot(nearest - from, direction);
        var aside = Vector3.DistanceSquared(from + direction * ahead, nearest);
        if (ahead < 0f || aside > Radius * Radius)
            return false;
        var skin = MathF.Max(ahead - MathF.Sqrt(Radius * Radius - aside), 0f);
        if (skin >= distance)
            return false;
        var point = from + direction * skin;
        var outwards = point - nearest;
        distance = skin;
        met = new(SceneObject, point, outwards.LengthSquared() > 1e-8f ? Vector3.Normalize(outwards) : -direction, skin);
        return true;
    }
}
