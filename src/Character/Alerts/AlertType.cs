namespace ZarnCharacter;

/// <summary>What there is to hear.</summary>
public enum AlertType
{
    Any = 0,
    Locomotion = 1,
    Hit = 2,
    Death = 3,
    GunFire = 4,
    GunHandling = 5,
    Melee = 6,
    Explosion = 7,
    Chat = 8,
}
