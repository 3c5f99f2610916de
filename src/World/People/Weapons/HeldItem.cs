namespace ZarnWorld;

/// <summary>Items that people can hold. The first four are numbered in the order in which missions hand them out.</summary>
public enum HeldItem
{
    Pistol,
    Machete,
    Shotgun,
    Rifle,
    Grenade,
    Flashlight,
    Phone,
    Radio,
}
