namespace Nimbo;

/// <summary>A queue in which players wait for a match.</summary>
public sealed class NimboMatchmakingQueue
{
    public string QueueName = "";
    public MatchmakingMode Mode;
    public int PlayersCount;

    // Rules by which the queue matches players.
    public bool IsLevelEquality { get; set; }
    public bool IsStringEquality { get; set; }
    public bool IsLevelDifference { get; set; }
    public bool IsValueDifference { get; set; }

    public bool IsDuel() => PlayersCount == 2;

    public static NimboMatchmakingQueue FromMatchConfig(MatchmakingQueueConfig config)
    {
        return new()
        {
            QueueName = config.Name,
            Mode = config.Teams is { Count: > 0 } ? MatchmakingMode.Team : MatchmakingMode.Single,
            PlayersCount = config.MaxMatchSize,
            IsLevelEquality = Has(config.StringEqualityRules, NimboConstants.LevelEqualityRuleName),
            IsStringEquality = Has(config.StringEqualityRules, NimboConstants.StringEqualityRuleName),
            IsLevelDifference = Has(config.DifferenceRules, NimboConstants.LevelDifferenceRuleName),
            IsValueDifference = Has(config.DifferenceRules, NimboConstants.ValueDifferenceRuleName),
        };

        static bool Has(List<MatchmakingRule>? rules, string name) => rules?.Exists(rule => rule.Name == name) == true;
    }
}
