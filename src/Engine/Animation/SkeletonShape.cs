using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The bones of one kind of body, parents before their children. In the rest pose, no bone is rotated, so only positions are stored.
/// </summary>
public sealed class SkeletonShape : DataAsset
{
    public string[] Names { get; }

    /// <summary>Index of each bone's parent; -1 for the first bone.</summary>
    public int[] Parents { get; }

    /// <summary>Positions in the rest pose, in meters from the body's origin.</summary>
    public Vector3[] Places { get; }

    public SkeletonShape(string name, IReadOnlyList<(string Name, int Parent, Vector3 Place)> bones)
    {
        Name = name;
        Names = [.. bones.Select(b => b.Name)];
        Parents = [.. bones.Select(b => b.Parent)];
        Places = [.. bones.Select(b => b.Place)];
    }

    public int Count => Names.Length;

    /// <summary>Returns -1 if this body lacks the bone.</summary>
    public int IndexOf(string name) => Array.IndexOf(Names, name);

    /// <summary>Returns the position relative to the parent, in the rest pose.</summary>
    public Vector3 OffsetOf(int bone) => Parents[bone] < 0 ? Places[bone] : Places[bone] - Places[Parents[bone]];
}
