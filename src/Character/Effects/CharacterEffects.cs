using System.Numerics;

namespace ZarnCharacter;

/// <summary>What is seen of somebody's steps, falls and hits.</summary>
public sealed class CharacterEffects : BaseEffects, ICharacterPhysicsListener, ICharacterHealthListener, ICharacterHitListener
{
    /// <summary>Seconds between two cries, and between two landings.</summary>
    const float HurtInterval = 0.5f,
        LandInterval = 0.3f;

    public SceneObject? Step,
        Land,
        Death,
        Resurrection,
        Jump,
        Hurt,
        Block,
        Hit,
        BigHit;

    /// <summary>From this damage on a hit is a big one.</summary>
    public float BigDamageThreshold = 50f;

    [Runtime]
    float hurtSoundTimer,
        fallSoundTimer;

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        hurtSoundTimer -= Time.Delta;
        fallSoundTimer -= Time.Delta;
    }

    public void OnFootstep(Vector3 position) => Instantiate(Step, position);

    public void OnJump() => Instantiate(Jump, Transform.Position);

    public void OnLand()
    {
        if (fallSoundTimer > 0f)
            return;
        fallSoundTimer = LandInterval;
        Instantiate(Land, Transform.Position);
    }

    public void OnTakenHit(Hit hit)
    {
        Instantiate(hit.Damage >= BigDamageThreshold ? BigHit : Hit, hit.Position);
        if (hurtSoundTimer > 0f)
            return;
        hurtSoundTimer = HurtInterval;
        Instantiate(Hurt, Transform.Position);
    }

    public void OnDead() => Instantiate(Death, Transform.Position);

    public void OnResurrect() => Instantiate(Resurrection, Transform.Position);

    /// <summary>Told by the motor when a blow met his guard.</summary>
    public void OnBlock(Hit hit) => Instantiate(Block, hit.Position);
}
