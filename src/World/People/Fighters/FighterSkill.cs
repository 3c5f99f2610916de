namespace ZarnWorld;

/// <summary>How hard somebody is to beat.</summary>
public sealed record FighterSkill
{
    public float Health { get; init; } = 50f;

    /// <summary>On each shot that hits.</summary>
    public float Damage { get; init; } = 0.6f;

    /// <summary>Degrees that his shots stray by, and more for a moment when somebody comes into sight.</summary>
    public float Error { get; init; } = 9f;
    public float Surprise { get; init; } = 10f;

    /// <summary>Seconds between two bursts in the open, and behind a cover.</summary>
    public float Wait { get; init; } = 1.2f;
    public float CoverWait { get; init; } = 2f;

    /// <summary>They rise from their covers together, and run while others fire.</summary>
    public bool IsTeam { get; init; }
}
