using System.Numerics;

namespace ZarnCharacter;

/// <summary>A shot, a blow or an explosion that has met something.</summary>
/// <param name="Normal">Back to where it came from.</param>
/// <param name="Attacker">The figure, not its weapon.</param>
/// <param name="Target">What was met: a limb, a wall.</param>
/// <param name="ReactionDelay">Seconds before the next hit makes somebody flinch anew.</param>
public readonly record struct Hit(
    Vector3 Position,
    Vector3 Normal,
    float Damage,
    SceneObject? Attacker,
    SceneObject? Target,
    HitType Type,
    float ReactionDelay
)
{
    public bool IsMelee => Type is >= HitType.Fist and <= HitType.SniperMelee;

    /// <summary>To everything on the object that can be hit; none is needed.</summary>
    public void SendTo(SceneObject? holder)
    {
        if (!holder)
            return;
        var components = holder.Components;
        for (var i = 0; i < components.Count && !holder.IsDestroyed; i++)
            if (components[i] is IHitListener listener && !components[i].IsDestroyed)
                listener.OnHit(this);
    }
}
