namespace ZarnEngine;

/// <summary>
/// One instanced draw call: a submesh in several of the <see cref="View.Poses"/>, lit by some of the <see cref="WorldPicture.Lights"/>.
/// Where the sun's shadows don't reach, <c>MayBeShaded</c> is false and the shader doesn't read the shadow map. <c>MayFade</c> is true if
/// part of it may be too close to the camera.
/// </summary>
public readonly record struct MeshDraw(
    Mesh Mesh,
    int Submesh,
    Material Material,
    int FirstPose,
    int PoseCount,
    uint Lights,
    bool MayBeShaded,
    bool MayFade = false
)
{
    public int TriangleCount => Mesh.Submeshes[Submesh].Length / 3 * PoseCount;
}

/// <summary>A transparent draw call: either a mesh or quads.</summary>
public readonly record struct SeeThroughDraw(MeshDraw Mesh, QuadDraw Quads)
{
    public bool IsMesh => Mesh.PoseCount > 0;
}
