using System.Numerics;

namespace ZarnCharacter;

/// <summary>A part of a level where there is something to look at that isn't behind a cover: a box of this size around the
/// object.</summary>
public sealed class SearchZone : Component
{
    static readonly List<SearchZone> all = [];

    /// <summary>Metres.</summary>
    public Vector3 Size = new(4f, 2f, 4f);

    public static IReadOnlyList<SearchZone> All => all;

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled() => all.Remove(this);
}
