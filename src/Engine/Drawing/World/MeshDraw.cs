namespace ZarnEngine;

/// <summary>
/// One call for the graphics card: a part of a mesh, once for each of its poses in <see cref="View.Poses"/>, in the
/// light of some of the <see cref="WorldPicture.Lights"/>. Where the sun's shadows don't reach, nobody needs to look for them.
/// </summary>
public readonly record struct MeshDraw(
    Mesh Mesh,
    int Submesh,
    Material Material,
    int FirstPose,
    int PoseCount,
    uint Lights,
    bool MayBeShaded
)
{
    public int TriangleCount => Mesh.Submeshes[Submesh].Length / 3 * PoseCount;
}

/// <summary>Either a mesh or quads; the other is empty.</summary>
public readonly record struct SeeThroughDraw(MeshDraw Mesh, QuadDraw Quads)
{
    public bool IsMesh => Mesh.PoseCount > 0;
}
