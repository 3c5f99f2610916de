namespace ZarnCharacter;

/// <summary>When the arms go up with a weapon.</summary>
public enum WeaponAiming
{
    /// <summary>When its holder wishes it.</summary>
    input = 0,
    always = 1,
}
