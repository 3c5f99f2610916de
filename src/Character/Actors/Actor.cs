using System.Numerics;

namespace ZarnCharacter;

/// <summary>An actor with a <see cref="CharacterMotor"/>. AI code reads the actor's state and controls it through this class.</summary>
public sealed partial class Actor : BaseActor, ICharacterSuccessfulHitListener
{
    /// <summary>Distance of the look target while there is no motor, in meters.</summary>
    const float FarAhead = 100f;

    public bool AvoidOtherActors = true;

    /// <summary>
    /// Radius for avoiding other actors, in meters. The actor checks all others within twice this radius, and steps aside if one of them
    /// would pass within half of it.
    /// </summary>
    public float ObstructionRadius = 1.5f;

    [Runtime]
    CharacterMotor? motor;

    [Runtime]
    IBrain? brain;

    /// <summary>The last actor that this one has hit.</summary>
    [Runtime]
    BaseActor? possibleThreat;

    public CharacterMotor? Motor => motor.Alive();

    /// <summary>The AI that controls the actor; null for players.</summary>
    public IBrain? Brain => brain;

    internal void SetBrain(IBrain newBrain) => brain = newBrain;

    public BaseActor? Threat => (brain?.Threat).Alive() ?? possibleThreat.Alive();
    public Vector3 HeadDirection => motor ? motor.HeadForward : Transform.Forward;
    public bool IsArmed => motor && motor.IsEquipped && !motor.Weapon.IsNull;
    public bool IsThrowing => motor && motor.IsThrowingGrenade;
    public bool IsPerformingCustomAction => motor && motor.IsPerformingCustomAction;
    public WeaponDescription Weapon => motor ? motor.Weapon : WeaponDescription.Default;
    public bool IsEquipped =>
        motor && motor.IsEquipped && motor.WeaponEquipState == WeaponEquipState.equipped && motor.EquippedWeapon.IsTheSame(motor.Weapon);
    public bool IsUnequipped => !motor || motor.WeaponEquipState == WeaponEquipState.unequipped;
    public bool IsRolling => motor && motor.IsRolling;
    public bool IsCrouching => motor && motor.IsCrouching;
    public bool IsInLowCover => motor && motor.IsInLowCover;
    public bool IsReloading => motor && motor.IsReloading;
    public Vector3 BodyLookTarget => motor ? motor.BodyLookTarget : Transform.Position + Transform.Forward * FarAhead;

    protected override void OnCreated()
    {
        base.OnCreated();
        motor = GetComponent<CharacterMotor>();
        brain = GetComponent<IBrain>();
    }

    public void OnSuccessfulHit(Hit hit) => possibleThreat = Actors.Get(hit.Target.Alive()?.GetComponentInParent<BaseActor>()?.SceneObject);

    // ---- Inputs for this frame, passed on to the motor ----

    public void InputLook(Vector3 target) => motor.Alive()?.SetBodyTarget(target);

    public void InputAim(Vector3 target)
    {
        if (!motor)
            return;
        motor.SetBodyTarget(target);
        motor.SetAimTarget(target);
        motor.InputAim();
    }

    public void InputCrouch() => motor.Alive()?.InputCrouch();

    public void InputFire() => motor.Alive()?.InputFire();

    /// <summary>Fires, except while a friend is in the line of fire.</summary>
    public void InputFireAvoidFriendly() => motor.Alive()?.InputFireOnCondition(Side);

    public void InputMelee() => motor.Alive()?.InputMelee();

    public void InputBlock() => motor.Alive()?.InputBlock();

    public void InputMovement(CharacterMovement movement) => motor.Alive()?.InputMovement(movement);

    public void InputRoll(float angle) => motor.Alive()?.InputRoll(angle);

    public void InputReload() => motor.Alive()?.InputReload();

    public void InputThrowGrenade(Vector3 target) => motor.Alive()?.InputThrowGrenade(target);

    public void InputLeaveCover() => motor.Alive()?.InputLeaveCover();

    public void InputCustomAction(string name) => motor.Alive()?.OnCustomAction(name);

    /// <param name="wanted">The only cover that the character takes. By default, it takes the closest one.</param>
    public void InputTakeCover(Cover? wanted = null)
    {
        if (!motor)
            return;
        motor.InputImmediateCoverSearch();
        motor.InputForceTakeCover(wanted);
    }

    public void InputUnequip()
    {
        if (motor)
            motor.IsEquipped = false;
    }

    public void InputEquip()
    {
        if (motor)
            motor.IsEquipped = true;
    }

    public void InputEquip(WeaponDescription weapon)
    {
        if (motor)
        {
            motor.Weapon = weapon;
            motor.IsEquipped = true;
        }
    }
}
