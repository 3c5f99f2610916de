using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>What differs between easy, medium and hard; places are metres along the escape.</summary>
public sealed record MissionLevel
{
    /// <summary>Where each police car takes up the chase.</summary>
    public required float[] Patrols { get; init; }
    /// <summary>Metres to his car that they keep while they press on.</summary>
    public required float PoliceDistance { get; init; }
    /// <summary>So long they do so, once they are near enough to catch him, and then fall back.</summary>
    public float WaveSeconds { get; init; } = float.PositiveInfinity;
    public float RestSeconds { get; init; }
    /// <summary>So many times as fast as he they drive at most.</summary>
    public float PoliceHaste { get; init; } = 1.12f;
    /// <summary>So long a police car that he has shaken off needs to find him again, seconds.</summary>
    public required float PoliceSeconds { get; init; }
    /// <summary>Cash first, then experience.</summary>
    public GPRewardClass[] Rewards { get; init; } = [];
    public GPBonusRewardClass[] BonusRewards { get; init; } = [];
}
