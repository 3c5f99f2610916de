namespace ZarnWorld;

public enum RoadBarrier
{
    None,
    Rail,
    Wall,
    Tires,
}

/// <summary>Structure that carries or covers the road.</summary>
public enum RoadCover
{
    None,
    Bridge,
    Tunnel,
}
