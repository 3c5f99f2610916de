using System.Numerics;

namespace ZarnCharacter;

/// <summary>A shot, a blow, or an explosion that has hit something.</summary>
/// <param name="Normal">Direction back to where the hit came from.</param>
/// <param name="Attacker">The character, not its weapon.</param>
/// <param name="Target">What was hit, such as a limb or a wall.</param>
/// <param name="ReactionDelay">Seconds before another hit makes the target flinch again.</param>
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

    /// <summary>Notifies every <see cref="IHitListener"/> on the object, if there are any.</summary>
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
