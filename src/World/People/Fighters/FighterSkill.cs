namespace ZarnWorld;

/// <summary>How hard a fighter is to beat.</summary>
public sealed record FighterSkill
{
    public float Health { get; init; } = 50f;

    /// <summary>Multiplier for the damage of each hit.</summary>
    public float Damage { get; init; } = 0.6f;

    /// <summary>Aiming error, in degrees.</summary>
    public float Error { get; init; } = 9f;

    /// <summary>Additional aiming error for a moment after an enemy comes into sight, in degrees.</summary>
    public float SurpriseError { get; init; } = 10f;

    /// <summary>Time between two bursts in the open, in seconds.</summary>
    public float Wait { get; init; } = 1.2f;

    /// <summary>Time between two bursts from behind cover, in seconds.</summary>
    public float CoverWait { get; init; } = 2f;

    /// <summary>Whether a fighter in cover rises to fire when a friend does so, or when a friend runs to another cover.</summary>
    public bool IsTeam { get; init; }
}
