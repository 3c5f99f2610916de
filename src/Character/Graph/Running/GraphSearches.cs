using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>Covers round a place, without new memory. Each search overwrites the last.</summary>
static class GraphSearches
{
    const int MostCovers = 64;
    static readonly Cover?[] covers = new Cover?[MostCovers];

    public static ReadOnlySpan<Cover> CoversAt(Vector3 place, float radius) => covers.AsSpan(0, Cover.Find(place, radius, covers))!;
}
