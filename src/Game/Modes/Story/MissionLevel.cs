using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>What differs between easy, medium and hard. Positions are in meters along the escape route.</summary>
public sealed record MissionLevel
{
    /// <summary>Where each police car joins the chase.</summary>
    public required float[] Patrols { get; init; }

    /// <summary>Distance from the player's car, in meters, that the police keep during a wave.</summary>
    public required float PoliceDistance { get; init; }

    /// <summary>Duration of a wave. It counts only while the police are near enough to catch the player.</summary>
    public float WaveSeconds { get; init; } = float.PositiveInfinity;

    /// <summary>Duration of the pause between two waves.</summary>
    public float RestSeconds { get; init; }

    /// <summary>
    /// Distance from the player's car, in meters, that the police keep during the pause. It includes a margin, because they get closer in
    /// narrow bends.
    /// </summary>
    public float RestDistance { get; init; } = 18f;

    /// <summary>Maximum speed of the police, as a multiple of the player's.</summary>
    public float PoliceHaste { get; init; } = 1.12f;

    /// <summary>Seconds that a police car needs to find the player again after being shaken off.</summary>
    public required float PoliceSeconds { get; init; }

    /// <summary>Health that a player on foot recovers per second. After hiding for a while, the player is fit for the next room.</summary>
    public float Recovery { get; init; }

    /// <summary>Seconds after a hit during which the player doesn't recover, and so can't survive in the line of fire.</summary>
    public float ShockSeconds { get; init; } = 3f;

    /// <summary>Cash first, then experience. If empty, the mission pays like a race.</summary>
    public GPRewardClass[] Rewards { get; init; } = [];

    public GPBonusRewardClass[] BonusRewards { get; init; } = [];
}
