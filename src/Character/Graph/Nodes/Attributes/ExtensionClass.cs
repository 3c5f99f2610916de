namespace ZarnCharacter.Graph;

/// <summary>What of the body an extension uses.</summary>
public enum ExtensionClass
{
    Move = 0,
    Aim = 1,
    Fire = 2,
    AimAndFire = 3,
    Crouch = 4,
}
