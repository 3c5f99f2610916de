namespace ZarnCharacter.Graph;

/// <summary>Facts about a character that its graph can read.</summary>
public enum BuiltinValue
{
    Self = 1,
    SelfPosition = 2,

    /// <summary>How long the character has been alive, in seconds.</summary>
    AliveTime = 3,

    ViewDistance = 4,
    FieldOfView = 5,
    Target = 6,

    /// <summary>Last known position of the target.</summary>
    TargetPosition = 7,

    /// <summary>The point on the target to aim at.</summary>
    AimTarget = 8,

    IsTargetVisible = 9,
    HasTarget = 10,
    HasNoTarget = 11,
    TargetInvisibleTime = 12,
    TargetVisibleTime = 13,
    HealthFraction = 14,
    IsArmed = 15,
    EquipppedWeaponType = 16,
    TotalBulletsLeft = 17,
    LoadedBulletsLeft = 18,
    IsAlive = 19,
    HasMelee = 20,
    IsInCover = 21,
}
