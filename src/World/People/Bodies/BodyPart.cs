namespace ZarnWorld;

/// <summary>Pieces of a body that clothes can cover: covered ones aren't drawn, so that nothing shines through.</summary>
[Flags]
public enum BodyPart
{
    None = 0,
    Head = 1,

    /// <summary>Bare skin between neck, vest and arms.</summary>
    Shoulders = 2,

    /// <summary>With the vest that everybody wears below.</summary>
    Trunk = 4,

    /// <summary>As far as a short sleeve reaches.</summary>
    UpperArms = 8,
    LowerArms = 16,
    Hands = 32,

    /// <summary>With the shorts that everybody wears below.</summary>
    Seat = 64,
    Thighs = 128,
    Shins = 256,
    Feet = 512,
}
