namespace Nimbo;

/// <summary>One sector of the roulette.</summary>
public sealed class RoulettePosition
{
    public string ID = "";
    public string DisplayName = "";

    /// <summary>Weight in the backend's random draw.</summary>
    public int Weight;

    public RewardObject? Reward;
    public ProfileEventContainer? Events;
}

/// <summary>The sectors of the roulette, in display order.</summary>
public sealed class RouletteTable
{
    public List<RoulettePosition> Positions = [];

    /// <summary>The player's remaining spins for today.</summary>
    public int SpinsLeft;

    /// <summary>Start of the player's next day, when the spins are renewed.</summary>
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
