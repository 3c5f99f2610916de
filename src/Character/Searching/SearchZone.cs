using System.Numerics;

namespace ZarnCharacter;

/// <summary>A box around the object that is worth searching although it contains no cover.</summary>
public sealed class SearchZone : Component
{
    static readonly List<SearchZone> all = [];

    /// <summary>In meters.</summary>
    public Vector3 Size = new(4f, 2f, 4f);

    public static IReadOnlyList<SearchZone> All => all;

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled() => all.Remove(this);
}
