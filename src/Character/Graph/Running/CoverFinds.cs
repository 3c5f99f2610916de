using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnCharacter.Graph;

/// <summary>
/// Room for the covers round a place, without new memory. Each search brings its own: what a graph asks about one cover may search again.
/// </summary>
[InlineArray(MostCovers)]
struct CoverFinds
{
    const int MostCovers = 64;

    Cover? first;

    public static ReadOnlySpan<Cover> At(Vector3 place, float radius, Span<Cover?> room) => room[..Cover.Find(place, radius, room)]!;
}
