using System.Numerics;

namespace ZarnCharacter;

/// <summary>What a bullet meets. The crosshair and those who think ask the same.</summary>
public static class LineOfFire
{
    const int MostHits = 16;
    const int Shootable = AIUtil.Geometry | 1 << Layers.Character | 1 << Layers.Limbs;

    static readonly RaycastHit[] hits = new RaycastHit[MostHits];

    /// <param name="shooter">Bullets pass through him and all that he carries.</param>
    public static bool Trace(Vector3 from, Vector3 direction, float distance, Transform? shooter, out RaycastHit hit)
    {
        var count = Physics.RaycastAll(from, direction, hits, distance, Shootable, hitTriggers: true);
        for (var i = 0; i < count; i++)
        {
            if (!Stops(hits[i].Collider) || shooter is not null && hits[i].Collider.Transform.IsChildOf(shooter)) continue;
            hit = hits[i];
            return true;
        }
        hit = default;
        return false;
    }

    /// <summary>Zones don't, nor the capsule of somebody who has limbs: they are hit one by one.</summary>
    static bool Stops(Collider collider) => collider.SceneObject.Layer switch
    {
        Layers.Limbs => true,
        Layers.Character => !collider.IsTrigger && collider.GetComponent<CharacterHealth>() is not { HasBodyParts: true },
        _ => !collider.IsTrigger,
    };
}
