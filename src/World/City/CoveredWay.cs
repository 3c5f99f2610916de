using System.Numerics;

namespace ZarnWorld;

/// <summary>A stretch of road under a roof, whose lamps only shine for who is below it.</summary>
/// <param name="Heading">Degrees, along the road.</param>
/// <param name="Inside">In its own frame.</param>
/// <param name="Lamps">In its own frame.</param>
public sealed record CoveredWay(Vector3 Foot, float Heading, Bounds Inside, Vector3[] Lamps)
{
    public static IReadOnlyList<CoveredWay> All => [HillTunnel.Inside, Underpass.Inside];
}
