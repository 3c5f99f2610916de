namespace ZarnEngine;

public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }
    /// <summary>Never moves: it may be merged with its neighbours.</summary>
    public bool IsStatic { get; set; }

    public override Bounds LocalBounds => Mesh ? Mesh.Bounds : default;
    public override Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);
}
