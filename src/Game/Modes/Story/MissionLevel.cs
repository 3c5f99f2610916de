using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>What differs between easy, medium and hard; places are metres along the escape.</summary>
public sealed record MissionLevel
{
    /// <summary>Where each police car takes up the chase.</summary>
    public required float[] Patrols { get; init; }

    /// <summary>Metres to his car that they keep while they press on.</summary>
    public required float PoliceDistance { get; init; }

    /// <summary>How long they press on, once they are near enough to catch him.</summary>
    public float WaveSeconds { get; init; } = float.PositiveInfinity;

    /// <summary>How long they fall back between two waves.</summary>
    public float RestSeconds { get; init; }

    /// <summary>Metres to his car that they keep meanwhile. What lies far behind on a street comes near in a narrow bend.</summary>
    public float RestDistance { get; init; } = 18f;

    /// <summary>Their greatest speed, in times the player's.</summary>
    public float PoliceHaste { get; init; } = 1.12f;

    /// <summary>Seconds that a police car which he has shaken off needs to find him again.</summary>
    public required float PoliceSeconds { get; init; }

    /// <summary>What the player on foot recovers, health a second: who hides for a while is fit for the next room.</summary>
    public float Recovery { get; init; }

    /// <summary>After a hit, in which he doesn't recover: who stands in the fire falls.</summary>
    public float ShockSeconds { get; init; } = 3f;

    /// <summary>Cash first, then experience. Where none are named, it pays as a race.</summary>
    public GPRewardClass[] Rewards { get; init; } = [];
    public GPBonusRewardClass[] BonusRewards { get; init; } = [];
}
