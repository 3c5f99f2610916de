namespace ZarnCharacter;

/// <summary>When the arms go up with a weapon.</summary>
public enum WeaponAiming
{
    /// <summary>On request.</summary>
    input = 0,
    always = 1,
}
