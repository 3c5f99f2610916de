using System.Collections;

namespace ZarnCharacter;

/// <summary>A limb that can be hit: a trigger on the layer <see cref="Layers.Limbs"/>, below somebody with health.</summary>
public sealed class BodyPartHealth : Component, IHitListener
{
    /// <summary>Seconds after a death for which limbs are solid: others stumble over them.</summary>
    const float SolidSeconds = 1.2f;

    /// <summary>Whose health it is, if not that of who is above it.</summary>
    public CharacterHealth? TargetOveride;
    public float DamageScale = 1f;

    [Runtime] CharacterHealth? target;

    CharacterHealth? Target => TargetOveride.Alive() ?? (target ??= GetComponentInParent<CharacterHealth>(includeInactive: true)).Alive();

    protected override void OnEnabled()
    {
        if (Target is not { } whose) return;
        whose.HasBodyParts = true;
        Hear(whose.Died, () => StartRoutine(BeSolid()));
    }

    /// <summary>On to the whole figure.</summary>
    public void OnHit(Hit hit)
    {
        if (Target is { } whose) (hit with { Damage = hit.Damage * DamageScale }).SendTo(whose.SceneObject);
    }

    IEnumerator BeSolid()
    {
        if (GetComponent<Collider>() is not { } collider) yield break;
        collider.IsTrigger = false;
        yield return Wait.Seconds(SolidSeconds);
        collider.IsTrigger = true;
    }
}
