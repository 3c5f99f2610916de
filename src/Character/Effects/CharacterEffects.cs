using System.Numerics;

namespace ZarnCharacter;

/// <summary>Effects of a character's steps, jumps, and hits.</summary>
public sealed class CharacterEffects : BaseEffects, ICharacterPhysicsListener, ICharacterHealthListener, ICharacterHitListener
{
    /// <summary>Minimum time between two hurt effects, in seconds.</summary>
    const float HurtInterval = 0.5f;

    /// <summary>Minimum time between two landing effects, in seconds.</summary>
    const float LandInterval = 0.3f;

    public SceneObject? Step;
    public SceneObject? Land;
    public SceneObject? Death;
    public SceneObject? Resurrection;
    public SceneObject? Jump;
    public SceneObject? Hurt;
    public SceneObject? Block;
    public SceneObject? Hit;
    public SceneObject? BigHit;

    /// <summary>Damage at which a hit counts as a big one.</summary>
    public float BigDamageThreshold = 50f;

    [Runtime]
    float hurtSoundTimer;

    [Runtime]
    float fallSoundTimer;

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

    /// <summary>Called by the <see cref="CharacterMotor"/> when the character has blocked a strike.</summary>
    public void OnBlock(Hit hit) => Instantiate(Block, hit.Position);
}
