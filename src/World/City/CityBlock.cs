using System.Numerics;

namespace ZarnWorld;

/// <summary>The surface between and behind the houses of a block.</summary>
public enum BlockCover
{
    None,
    Paving,
    Tarmac,
    Lawn,
    Sand,
    Gravel,
}

/// <summary>The land enclosed by streets.</summary>
/// <param name="Number">Number that is the same in every run, like everything that is derived from it.</param>
/// <param name="Site">The landmark on this block; null for an ordinary block.</param>
public sealed record CityBlock(int Number, StreetNet.Face Face, District? District, CitySite? Site)
{
    public BlockCover Cover { get; set; }

    /// <summary>Generates the same numbers for the same block in every run.</summary>
    public Random Chance { get; } = new(Number * 7919 + 17);
}
