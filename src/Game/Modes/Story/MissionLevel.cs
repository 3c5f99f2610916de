using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>What differs between easy, medium and hard; places are metres along the escape.</summary>
public sealed record MissionLevel
{
    /// <summary>Where each police car waits until the player has come by.</summary>
    public required float[] Patrols { get; init; }
    /// <summary>Metres to his car that they keep while he drives.</summary>
    public required float PoliceDistance { get; init; }
    public required float FinishAt { get; init; }
    /// <summary>Cash first, then experience.</summary>
    public GPRewardClass[] Rewards { get; init; } = [];
    public GPBonusRewardClass[] BonusRewards { get; init; } = [];
}
