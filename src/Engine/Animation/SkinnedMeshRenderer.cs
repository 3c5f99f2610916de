namespace ZarnEngine;

/// <summary>Draws a mesh that follows bones.</summary>
public sealed partial class SkinnedMeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }
    /// <summary>Plain transforms, in the order in which the mesh names them.</summary>
    public Transform?[] Bones { get; set; } = [];
}
