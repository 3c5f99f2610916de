using System.Numerics;

namespace ZarnCharacter;

/// <summary>What the player asks for in this frame, on any device.</summary>
struct PlayerInput
{
    /// <summary>Movement to the right and forward. A diagonal on the keyboard is longer than 1.</summary>
    public Vector2 Move;

    /// <summary>Turn of the view to the right and down, in degrees.</summary>
    public Vector2 Look;

    public bool Aims;
    public bool Fires;
    public bool Reloads;
    public bool Strikes;
    public bool ThrowsGrenade;
    public bool Jumps;
    public bool TogglesCrouch;
    public bool TogglesCover;
    public bool Holsters;
    public bool FreesPointer;

    /// <summary>Sprint while the key is held.</summary>
    public bool Sprints;

    /// <summary>Sprint until the character stops.</summary>
    public bool BeginsSprint;

    /// <summary>Index in the character's weapons; -1 for none.</summary>
    public int Weapon;

    public int WeaponStep;

    public static PlayerInput None => new() { Weapon = -1 };
}
