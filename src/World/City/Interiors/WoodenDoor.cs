using System.Numerics;

namespace ZarnWorld;

/// <summary>The leaf of an old wooden door.</summary>
public static class WoodenDoor
{
    public const float Thickness = 0.07f;

    static readonly Color Wood = new(0.46f, 0.29f, 0.17f);
    static readonly Color Brass = new(0.78f, 0.62f, 0.3f);

    /// <summary>
    /// Adds a mesh with four panels and a handle on each side. It fills the doorway; its origin is in the middle of the bottom edge.
    /// </summary>
    public static void Show(SceneObject leaf, float width)
    {
        const float edge = 0.14f;
        var builder = new MeshBuilder("Paint") { Color = Wood };
        builder.Box(new(0f, Doorway.Height / 2f, 0f), new(width - 0.02f, Doorway.Height, Thickness));
        var (wide, high) = ((width - 3f * edge) / 2f, (Doorway.Height - 3f * edge) / 2f);
        builder.Color = Wood * 0.72f;
        foreach (var x in (float[])[-1f, 1f])
        foreach (var y in (float[])[0f, 1f])
            builder.Box(new(x * (wide + edge) / 2f, edge + high / 2f + y * (high + edge), 0f), new(wide, high, Thickness + 0.012f));
        builder.Color = Brass;
        builder.Box(new(width / 2f - 0.1f, 1.02f, 0f), new(0.05f, 0.05f, Thickness + 0.14f));
        var (mesh, slots) = builder.Build("Wooden door");
        leaf.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (mesh, [.. slots.Select(SceneryMaterials.For)]));
    }
}
