using System.Numerics;

namespace ZarnCharacter;

/// <summary>What a player's hands want in this frame, whatever device they are on.</summary>
struct Hands
{
    /// <summary>To the right, ahead; no longer than 1.</summary>
    public Vector2 Move;

    /// <summary>Degrees to the right, down.</summary>
    public Vector2 Look;
    public bool Aims,
        Fires,
        Reloads,
        Strikes,
        ThrowsGrenade,
        Jumps,
        TogglesCrouch,
        TogglesCover,
        Holsters,
        FreesPointer;

    /// <summary>For as long as it is held, and until he stands again.</summary>
    public bool Sprints,
        BeginsSprint;

    /// <summary>The place in his list; -1 for none.</summary>
    public int Weapon;
    public int NextWeapon;

    /// <summary>Nobody's hands are on the figure.</summary>
    public static Hands None => new() { Weapon = -1 };
}
