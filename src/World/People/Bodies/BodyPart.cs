namespace ZarnWorld;

/// <summary>Parts of a body that clothes can cover. Covered parts aren't drawn, so they never poke through.</summary>
[Flags]
public enum BodyPart
{
    None = 0,
    Head = 1,

    /// <summary>Bare skin between the neck, the undershirt, and the arms.</summary>
    Shoulders = 2,

    /// <summary>Includes the undershirt that everybody wears.</summary>
    Trunk = 4,

    /// <summary>Down to the end of a short sleeve.</summary>
    UpperArms = 8,

    LowerArms = 16,
    Hands = 32,

    /// <summary>Includes the undershorts that everybody wears.</summary>
    Seat = 64,

    Thighs = 128,
    Shins = 256,
    Feet = 512,
}
