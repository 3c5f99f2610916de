namespace ZarnCharacter;

/// <summary>
/// Animator parameters of a character on foot. The <see cref="CharacterMotor"/> sets them, and the animations respond. A trigger resets
/// once it has started a state.
/// </summary>
public static class MotionNames
{
    // ---- Movement ----

    /// <summary>Playback speed of all motions; 1 is normal.</summary>
    public const string Speed = "Speed";

    /// <summary>0 standing or walking, 1 running, 2 sprinting.</summary>
    public const string MovementSpeed = "MovementSpeed";

    /// <summary>Velocity over the ground, in m/s, to the character's right.</summary>
    public const string MovementX = "MovementX";

    /// <summary>Velocity over the ground, in m/s, forward.</summary>
    public const string MovementZ = "MovementZ";

    /// <summary>
    /// Turning speed of the body, in degrees per second, positive to the right. Makes a standing character turn with small steps.
    /// </summary>
    public const string Rotation = "Rotation";

    /// <summary>Lean of the body to the right while it changes its velocity, in degrees.</summary>
    public const string LeanX = "LeanX";

    /// <summary>Lean of the body forward while it changes its velocity, in degrees.</summary>
    public const string LeanZ = "LeanZ";

    public const string IsGrounded = "IsGrounded";
    public const string IsFalling = "IsFalling";

    /// <summary>0 crouching, 1 upright.</summary>
    public const string CrouchToStand = "CrouchToStand";

    // ---- Jump, roll, climb ----

    /// <summary>Trigger.</summary>
    public const string Jump = "Jump";

    /// <summary>0 for a jump on the spot, 1 for a jump forward.</summary>
    public const string JumpSpeed = "JumpSpeed";

    /// <summary>Trigger.</summary>
    public const string Roll = "Roll";

    /// <summary>Trigger. <see cref="IsVault"/> tells whether the character climbs over the obstacle or onto it.</summary>
    public const string Climb = "Climb";

    /// <summary>Height of the obstacle's top above the character's feet, in meters.</summary>
    public const string ClimbHeight = "ClimbHeight";

    public const string IsVault = "IsVault";

    // ---- Cover ----

    /// <summary>Direction that the character faces along the cover: -1 left, 1 right. 0 outside of cover.</summary>
    public const string CoverDirection = "CoverDirection";

    /// <summary>0 low, 1 tall.</summary>
    public const string CoverHeight = "CoverHeight";

    /// <summary>True while the character leans with its back against tall cover.</summary>
    public const string IsInTallCoverBack = "IsInTallCoverBack";

    // ---- Equipment ----

    /// <summary>Numeric value of the gun's <see cref="WeaponType"/>, or -1 without a gun.</summary>
    public const string GunType = "GunType";

    /// <summary>Numeric value of the melee weapon's <see cref="WeaponType"/>, or -1 without one.</summary>
    public const string MeleeType = "MeleeType";

    public const string GunVariant = "GunVariant";
    public const string IsTool = "IsTool";

    /// <summary>Numeric value of the <see cref="ToolType"/>.</summary>
    public const string Tool = "Tool";

    /// <summary>Stance: 0 empty hands, 1 pistol, 2 rifle, 3 shotgun, 4 sniper rifle, 5 melee weapon.</summary>
    public const string BodyValue = "BodyValue";

    /// <summary>Blend weights of the six stances; their sum is 1.</summary>
    public static readonly string[] BodyValues = [.. Enumerable.Range(0, 6).Select(static i => $"{BodyValue}{i}")];

    /// <summary>Whether the character holds a weapon that is ready to use.</summary>
    public const string IsWeaponReady = "IsWeaponReady";

    /// <summary>Trigger.</summary>
    public const string Equip = "Equip";

    /// <summary>Trigger.</summary>
    public const string Unequip = "Unequip";

    // ---- Aiming and firing ----

    /// <summary>Pose of the arms: 0 relaxed, 1 aiming.</summary>
    public const string IdleToAim = "IdleToAim";

    /// <summary>Elevation of the aim above the horizon, in degrees.</summary>
    public const string AimUp = "AimUp";

    /// <summary>Horizontal aim angle relative to the body, in degrees, positive to the right.</summary>
    public const string AimAside = "AimAside";

    /// <summary>Trigger: raises the arms at once, without a transition.</summary>
    public const string ImmediateAim = "ImmediateAim";

    /// <summary>Trigger: lowers the arms at once, without a transition.</summary>
    public const string ImmediateIdle = "ImmediateIdle";

    /// <summary>Trigger: plays the recoil of a single shot.</summary>
    public const string Fire = "Fire";

    /// <summary>Trigger.</summary>
    public const string LoadMagazine = "LoadMagazine";

    /// <summary>Trigger.</summary>
    public const string LoadBullet = "LoadBullet";

    /// <summary>Trigger.</summary>
    public const string InterruptLoad = "InterruptLoad";

    /// <summary>Trigger.</summary>
    public const string Pump = "Pump";

    // ---- Tools, grenades, melee ----

    public const string IsUsingWeapon = "IsUsingWeapon";
    public const string IsAlternateUse = "IsAlternateUse";
    public const string HasGrenade = "HasGrenade";

    /// <summary>Angle of the throw above the horizontal, in degrees.</summary>
    public const string ThrowAngle = "ThrowAngle";

    /// <summary>Whether the grenade is in the left hand.</summary>
    public const string IsThrowingLeft = "IsThrowingLeft";

    /// <summary>Trigger.</summary>
    public const string TakeGrenade = "TakeGrenade";

    /// <summary>Trigger.</summary>
    public const string ThrowGrenade = "ThrowGrenade";

    /// <summary>Trigger: the first strike.</summary>
    public const string Hit = "Hit";

    /// <summary>Trigger: a strike that continues a combo.</summary>
    public const string ComboHit = "ComboHit";

    public const string IsBlocking = "IsBlocking";

    /// <summary>Trigger: the character has blocked a strike.</summary>
    public const string SuccessfulBlock = "SuccessfulBlock";

    // ---- Being hit ----

    /// <summary>Trigger.</summary>
    public const string GetHit = "GetHit";

    /// <summary>Direction that the hit came from, in degrees to the right of the character's front.</summary>
    public const string GetHitAngle = "GetHitAngle";

    /// <summary>Numeric value of the <see cref="HitType"/>.</summary>
    public const string GetHitType = "GetHitType";

    /// <summary>
    /// While true, the character falls away from the last hit and stays down. When it becomes false, the character gets up.
    /// </summary>
    public const string IsDead = "IsDead";

    // ---- Triggers set by the game ----

    public const string Kick = "Kick";
    public const string Dance = "Dance";
    public const string EnterCar = "EnterCar";
    public const string ExitCar = "ExitCar";
}
