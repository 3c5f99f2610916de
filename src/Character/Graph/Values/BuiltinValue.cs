namespace ZarnCharacter.Graph;

/// <summary>What a graph can ask about its character.</summary>
public enum BuiltinValue
{
    Self = 1,
    SelfPosition = 2,

    /// <summary>Seconds with this graph.</summary>
    AliveTime = 3,
    ViewDistance = 4,
    FieldOfView = 5,
    Target = 6,

    /// <summary>Where it was last seen.</summary>
    TargetPosition = 7,

    /// <summary>The point on it to aim at.</summary>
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
