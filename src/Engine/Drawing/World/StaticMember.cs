namespace ZarnEngine;

/// <summary>A renderer that never moves, with its last known state, which is compared to detect changes.</summary>
readonly record struct StaticMember(
    MeshRenderer Renderer,
    Mesh? Mesh,
    int Version,
    int Layer,
    int MaterialCount,
    Material? FirstMaterial,
    Material? LastMaterial,
    bool CastsShadow
)
{
    public static StaticMember Of(MeshRenderer renderer)
    {
        var (mesh, materials) = (renderer.Mesh, renderer.EffectiveMaterials);
        return new(
            renderer,
            mesh,
            mesh is null || mesh.IsDestroyed ? -1 : mesh.Version,
            renderer.SceneObject.Layer,
            materials.Length,
            materials.Length > 0 ? materials[0] : null,
            materials.Length > 0 ? materials[^1] : null,
            renderer.CastsShadow
        );
    }

    public bool IsUpToDate =>
        Renderer.Mesh is var mesh
        && ReferenceEquals(mesh, Mesh)
        && (mesh is null || mesh.IsDestroyed ? -1 : mesh.Version) == Version
        && Renderer.EffectiveMaterials is var materials
        && materials.Length == MaterialCount
        && (MaterialCount == 0 || ReferenceEquals(materials[0], FirstMaterial) && ReferenceEquals(materials[^1], LastMaterial))
        && Renderer.SceneObject.Layer == Layer
        && Renderer.CastsShadow == CastsShadow;

    /// <summary>Whether there is anything to draw.</summary>
    public bool IsSeen => Mesh && MaterialCount > 0;

    public bool IsSeenFrom(float distance) =>
        IsSeen && !Renderer.OnlyCastsShadow && distance < SeenTo && !(Renderer.DetailOf && distance < Renderer.MinDistance);

    /// <summary>
    /// Maximum viewing distance, in meters: beyond it, the object would fill only a few pixels. There are only a few possible values, so
    /// that neighbors of similar size vanish together.
    /// </summary>
    public float SeenTo
    {
        get
        {
            if (Renderer.DetailOf)
                return Renderer.MaxDistance;
            var size = Renderer.Bounds.Size;
            return MathF.Max(size.X, MathF.Max(size.Y, size.Z)) switch
            {
                < 0.8f => 100f,
                < 1.6f => 180f,
                < 3.2f => 340f,
                _ => float.PositiveInfinity,
            };
        }
    }
}
