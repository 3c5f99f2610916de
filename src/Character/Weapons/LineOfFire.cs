using System.Numerics;

namespace ZarnCharacter;

/// <summary>What a bullet meets. The crosshair and those who think ask the same.</summary>
public static class LineOfFire
{
    const int MostHits = 16;

    static readonly RaycastHit[] hits = new RaycastHit[MostHits];

    /// <summary>Who takes no part isn't hit: bullets always just miss him.</summary>
    /// <param name="shooter">Bullets pass through him and all that he carries.</param>
    public static bool Trace(Vector3 from, Vector3 direction, float distance, Transform? shooter, out Met met)
    {
        met = default;
        var hasMet = false;
        direction = Vector3.Normalize(direction);
        var count = Physics.RaycastAll(from, direction, hits, distance, AIUtil.Geometry | 1 << Layers.Character);
        for (var i = 0; i < count && !hasMet; i++)
        {
            var holder = hits[i].Collider.SceneObject;
            // Somebody with limbs is hit on one of them, or not at all.
            if (CharacterHealth.Get(holder) is { HasBodyParts: true } || shooter is not null && holder.Transform.IsChildOf(shooter))
                continue;
            (met, hasMet, distance) = (new(holder, hits[i].Point, hits[i].Normal, hits[i].Distance), true, hits[i].Distance);
        }
        foreach (var health in CharacterHealth.WithBodyParts)
            if (
                !ReferenceEquals(health.Transform, shooter)
                && Actors.Get(health.SceneObject) is not { TakesNoPart: true }
                && health.MeetsBody(from, direction, ref distance, ref met)
            )
                hasMet = true;
        return hasMet;
    }
}
