namespace ZarnCharacter;

/// <summary>Actions of a character that other machines show, besides its movement.</summary>
[Flags]
public enum SharedActions
{
    None = 0,
    Crouches = 1,
    Aims = 2,
    LoadsMagazine = 4,
    LoadsBullet = 8,
    Pumps = 16,
    Jumps = 32,
    Rolls = 64,
    Climbs = 128,
    Vaults = 256,
    IsInAir = 512,
    Hides = 1024,
    HidesTall = 2048,
    HidesLeft = 4096,
    Throws = 8192,
    HasGrenade = 16384,
    Strikes = 32768,
}
