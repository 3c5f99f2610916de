/*
 * Turns a character's movement, hit, death and resurrection callbacks into alerts broadcast from
 * its position, each with its own range and with the actor found at start as the source.
 */
namespace ZarnCharacter;

/// <summary>How far a character's actions can be heard, in meters.</summary>
public sealed class CharacterAlerts : Component, ICharacterPhysicsListener, ICharacterHealthListener, ICharacterHitListener
{
    public float Step = 10f;
    public float Hurt = 10f;
    public float Death = 10f;
    public float Jump = 10f;
    public float Land = 10f;
    public float Resurrect = 10f;

    [Runtime]
    BaseActor? actor;

    [Runtime]
    CharacterMotor? motor;

    protected override void OnStart() => (actor, motor) = (GetComponent<BaseActor>(), GetComponent<CharacterMotor>());

    public void OnFootstep(System.Numerics.Vector3 position)
    {
        // Without a motor, each footstep raises an alert; with one, crouching or being in cover
        // silences it. Jumping and landing have no such check, so they raise alerts even then.
        if (!motor || !motor.IsCrouching && !motor.IsInCover)
            RaiseAlert(Step, AlertType.Locomotion);
    }

    public void OnJump() => RaiseAlert(Jump, AlertType.Locomotion);

    public void OnLand() => RaiseAlert(Land, AlertType.Locomotion);

    public void OnTakenHit(Hit hit) => RaiseAlert(Hurt, AlertType.Hit);

    public void OnDead() => RaiseAlert(Death, AlertType.Death);

    public void OnResurrect() => RaiseAlert(Resurrect, AlertType.Chat);

    void RaiseAlert(float range, AlertType type) => Alerts.Broadcast(Transform.Position, range, type, actor, isDirect: true);
}
