namespace ZarnWorld;

/// <summary>What people hold. The first four are numbered as the missions hand them out.</summary>
public enum HeldThing
{
    Pistol,
    Machete,
    Shotgun,
    Rifle,
    Grenade,
    Torch,
    Phone,
    Radio,
}
