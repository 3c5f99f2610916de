using System.Numerics;

namespace ZarnEngine;

/// <summary>The bones of a kind of body, parents before their children. At rest no bone is turned, so its place says all.</summary>
public sealed class SkeletonShape : DataAsset
{
    public string[] Names { get; }

    /// <summary>By bone; -1 for the first.</summary>
    public int[] Parents { get; }

    /// <summary>At rest, from the body's own origin, metres.</summary>
    public Vector3[] Places { get; }

    public SkeletonShape(string name, IReadOnlyList<(string Name, int Parent, Vector3 Place)> bones)
    {
        Name = name;
        Names = [.. bones.Select(b => b.Name)];
        Parents = [.. bones.Select(b => b.Parent)];
        Places = [.. bones.Select(b => b.Place)];
    }

    public int Count => Names.Length;

    /// <summary>-1 for a bone that this body lacks.</summary>
    public int IndexOf(string name) => Array.IndexOf(Names, name);

    /// <summary>From its parent, at rest.</summary>
    public Vector3 OffsetOf(int bone) => Parents[bone] < 0 ? Places[bone] : Places[bone] - Places[Parents[bone]];
}
