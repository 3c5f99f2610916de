using System.Numerics;

namespace ZarnWorld;

/// <summary>What lies behind the houses of a block, as one sees it through gates and from above.</summary>
public enum BlockCover
{
    None,
    Paving,
    Tarmac,
    Lawn,
    Sand,
    Gravel,
}

/// <summary>The land between some streets.</summary>
/// <param name="Number">The same in each run: what is chosen by it stays.</param>
/// <param name="Site">None for all those without a name.</param>
public sealed record CityBlock(int Number, StreetNet.Face Face, District? District, CitySite? Site)
{
    public BlockCover Cover { get; set; }

    /// <summary>Draws the same for the same block.</summary>
    public Random Chance { get; } = new(Number * 7919 + 17);
}
