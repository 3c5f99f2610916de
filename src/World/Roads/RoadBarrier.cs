namespace ZarnWorld;

public enum RoadBarrier
{
    None,
    Rail,
    Wall,
    Tyres,
}

/// <summary>What the road runs on or under.</summary>
public enum RoadCover
{
    None,
    Bridge,
    Tunnel,
}
