namespace Nimbo;

/// <summary>One sector of the roulette.</summary>
public sealed class RoulettePosition
{
    public string ID = "";
    public string DisplayName = "";

    /// <summary>The backend draws by it.</summary>
    public int Weight;
    public RewardObject? Reward;
    public ProfileEventContainer? Events;
}

/// <summary>In the order in which the sectors are shown.</summary>
public sealed class RouletteTable
{
    public List<RoulettePosition> Positions = [];

    /// <summary>The player's own: how often he may still spin today, and when the next day begins for him.</summary>
    public int SpinsLeft;
    public DateTime? NextSpinDate;
}

public sealed class FunctionSpinRouletteResult
{
    public GrantRewardResult? RewardResult;
    public RoulettePosition? DroppedPosition;
}

public sealed class NimboGetRouletteTableResult : NimboBaseResult
{
    public RouletteTable? Table;
}

public sealed class NimboSpinRouletteResult : NimboBaseResult
{
    public GrantRewardResult? RewardResult;
    public RoulettePosition? Position;
}
