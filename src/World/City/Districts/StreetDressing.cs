namespace ZarnWorld;

/// <summary>What stands along the pavements of a district: how often, and of what kind.</summary>
/// <param name="Trees">None where nothing grows.</param>
/// <param name="Parked">Share of the kerb that cars take.</param>
sealed record StreetDressing(IReadOnlyList<SceneryModel>? Trees, float Parked, IReadOnlyList<SceneryModel> Things)
{
    public float TreesApart { get; init; } = 22f;
    public float TreeScale { get; init; } = 0.62f;

    public static readonly StreetDressing Plain = new(null, 0.25f, []);
}
