namespace ZarnCharacter.Graph;

/// <summary>What an extension controls.</summary>
public enum ExtensionClass
{
    Move = 0,
    Aim = 1,
    Fire = 2,
    AimAndFire = 3,
    Crouch = 4,
}
