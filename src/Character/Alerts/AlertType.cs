namespace ZarnCharacter;

/// <summary>Kinds of noises.</summary>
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
