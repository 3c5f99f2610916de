namespace ZarnEngine;

/// <summary>One call for the graphics card: a part of a mesh, once for each of its poses in <see cref="View.Poses"/>.</summary>
public readonly record struct MeshDraw(Mesh Mesh, int Submesh, Material Material, int FirstPose, int PoseCount, uint Lights);
