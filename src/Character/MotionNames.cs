namespace ZarnCharacter;

/// <summary>
/// What the motor tells the animator of somebody on foot: the one list that the motor writes and the motions read. Triggers are used up
/// by the state that they open.
/// </summary>
public static class MotionNames
{
    // ---- Going ----

    /// <summary>Factor on the pace of all motions; 1 is life.</summary>
    public const string Speed = "Speed";

    /// <summary>How far beyond a walk: 0 stands or walks, 1 runs, 2 sprints.</summary>
    public const string MovementSpeed = "MovementSpeed";

    /// <summary>What the ground does under the feet, m/s in the body's own space: to the right, ahead.</summary>
    public const string MovementX = "MovementX",
        MovementZ = "MovementZ";

    /// <summary>Degrees a second to the right that the body turns by: feet step round while it stands.</summary>
    public const string Rotation = "Rotation";

    /// <summary>Degrees that the body leans into a change of its way: to the right, ahead.</summary>
    public const string LeanX = "LeanX",
        LeanZ = "LeanZ";
    public const string IsGrounded = "IsGrounded",
        IsFalling = "IsFalling";

    /// <summary>0 crouched, 1 upright.</summary>
    public const string CrouchToStand = "CrouchToStand";

    // ---- Jump, roll, climb: triggers and what belongs to them ----

    public const string Jump = "Jump";

    /// <summary>0 on the spot, 1 ahead.</summary>
    public const string JumpSpeed = "JumpSpeed";
    public const string Roll = "Roll";

    /// <summary>Trigger; <see cref="IsVault"/> says if it leads over the thing or onto it.</summary>
    public const string Climb = "Climb";

    /// <summary>Metres from the soles to the top.</summary>
    public const string ClimbHeight = "ClimbHeight";
    public const string IsVault = "IsVault";

    // ---- Cover ----

    /// <summary>-1 hides at the left side of a cover, 1 at the right; 0 is in none.</summary>
    public const string CoverDirection = "CoverDirection";

    /// <summary>0 low, 1 tall.</summary>
    public const string CoverHeight = "CoverHeight";

    /// <summary>His back is at a tall wall.</summary>
    public const string IsInTallCoverBack = "IsInTallCoverBack";

    // ---- What he holds ----

    /// <summary>-1 without a gun, else the number of its <see cref="WeaponType"/>.</summary>
    public const string GunType = "GunType";

    /// <summary>The same of a weapon for blows.</summary>
    public const string MeleeType = "MeleeType";
    public const string GunVariant = "GunVariant";
    public const string IsTool = "IsTool";

    /// <summary>The number of the <see cref="ToolType"/>.</summary>
    public const string Tool = "Tool";

    /// <summary>How the body carries itself: 0 empty hands, 1 pistol, 2 rifle, 3 shotgun, 4 sniper rifle, 5 for blows.</summary>
    public const string BodyValue = "BodyValue";

    /// <summary>Shares of the six, which flow into each other and make 1 together.</summary>
    public static readonly string[] BodyValues = [.. Enumerable.Range(0, 6).Select(static i => $"{BodyValue}{i}")];

    /// <summary>A weapon is in the hands and can be used.</summary>
    public const string IsWeaponReady = "IsWeaponReady";

    /// <summary>Triggers: reaches for the weapon, puts it away.</summary>
    public const string Equip = "Equip",
        Unequip = "Unequip";

    // ---- Aiming and firing ----

    /// <summary>Arms: 0 at ease, 1 aiming.</summary>
    public const string IdleToAim = "IdleToAim";

    /// <summary>Where he aims, seen from his body: degrees up, and to the right.</summary>
    public const string AimUp = "AimUp",
        AimAside = "AimAside";

    /// <summary>Triggers that pass over the way between: the arms are up, or down, at once.</summary>
    public const string ImmediateAim = "ImmediateAim",
        ImmediateIdle = "ImmediateIdle";

    /// <summary>Trigger of each shot: the recoil.</summary>
    public const string Fire = "Fire";

    /// <summary>Triggers.</summary>
    public const string LoadMagazine = "LoadMagazine",
        LoadBullet = "LoadBullet",
        InterruptLoad = "InterruptLoad",
        Pump = "Pump";

    // ---- Tools, grenades, blows ----

    public const string IsUsingWeapon = "IsUsingWeapon",
        IsAlternateUse = "IsAlternateUse";
    public const string HasGrenade = "HasGrenade";

    /// <summary>Degrees above the horizon.</summary>
    public const string ThrowAngle = "ThrowAngle";

    /// <summary>Throws or holds with the left hand.</summary>
    public const string IsThrowingLeft = "IsThrowingLeft";

    /// <summary>Triggers.</summary>
    public const string TakeGrenade = "TakeGrenade",
        ThrowGrenade = "ThrowGrenade";

    /// <summary>Triggers: a blow, and one that follows it.</summary>
    public const string Hit = "Hit",
        ComboHit = "ComboHit";
    public const string IsBlocking = "IsBlocking";

    /// <summary>Trigger: a blow met his guard.</summary>
    public const string SuccessfulBlock = "SuccessfulBlock";

    // ---- Being hit ----

    /// <summary>Trigger.</summary>
    public const string GetHit = "GetHit";

    /// <summary>Degrees to the right of his front that it came from.</summary>
    public const string GetHitAngle = "GetHitAngle";

    /// <summary>The number of the <see cref="HitType"/>.</summary>
    public const string GetHitType = "GetHitType";

    /// <summary>He falls to the side away from the last hit, and rises when it ends.</summary>
    public const string IsDead = "IsDead";

    // ---- Triggers of the game ----

    public const string Kick = "Kick",
        Dance = "Dance",
        EnterCar = "EnterCar",
        ExitCar = "ExitCar";
}
