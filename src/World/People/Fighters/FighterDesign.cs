namespace ZarnWorld;

/// <summary>Design of a fighter: looks, skill, and special behavior.</summary>
/// <param name="Voice">Index of the fighter's voice, one of four.</param>
public sealed record FighterDesign(string Id, DriverLook Look, FighterSkill Skill, int Voice)
{
    /// <summary>Address of the fighter's template.</summary>
    public string Address => "Fighters/" + Id;

    /// <summary>Whether the fighter runs at the player instead of hiding.</summary>
    public bool Charges { get; init; }

    public int Grenades { get; init; }

    /// <summary>Makes the fighter's gun, one of the <see cref="Armory"/>.</summary>
    public Func<Body, WeaponDescription> Gun { get; init; } = Armory.Pistol;
}
