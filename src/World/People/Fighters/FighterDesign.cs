namespace ZarnWorld;

/// <summary>One of those who fight: who he is, what he wears, how good he is, and what only he does.</summary>
/// <param name="Throat">Which of the four voices is his.</param>
public sealed record FighterDesign(string Id, DriverLook Look, FighterSkill Skill, int Throat)
{
    /// <summary>The address of his template.</summary>
    public string Address => "Fighters/" + Id;

    /// <summary>Runs at the player instead of hiding.</summary>
    public bool Charges { get; init; }
    public int Grenades { get; init; }

    /// <summary>A gun of the <see cref="Armoury"/>.</summary>
    public Func<Body, WeaponDescription> Gun { get; init; } = Armoury.Pistol;
}
