using System.Numerics;

namespace ZarnStudios;

/// <summary>A player's arrow on the minimap. Cars' are off until they are let go.</summary>
public static class MinimapArrow
{
    /// <summary>Metres over the car, so that no bridge hides it; and its size.</summary>
    const float Height = 30f,
        Length = 13f,
        HalfWidth = 8f;

    static readonly Material Own = Paint(Palette.Accent),
        Others = Paint(Palette.Text);

    public static SceneObject Add(Transform car, bool isOwn)
    {
        var arrow = new SceneObject(isOwn ? "Own arrow" : "Rival's arrow", car) { Layer = Layers.Map };
        arrow.SetActive(false);
        arrow.Transform.LocalPosition = new(0f, isOwn ? Height + 5f : Height, 0f);
        arrow.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials, r.CastsShadow) = (Shape(), [isOwn ? Own : Others], false));
        arrow.AddComponent<MapMark>(m => m.StandsOut = isOwn);
        return arrow;
    }

    static Mesh Shape()
    {
        var builder = new MeshBuilder();
        builder.Face(new(0f, 0f, Length), new(HalfWidth, 0f, -Length * 0.7f), new(0f, 0f, -Length * 0.3f));
        builder.Face(new(0f, 0f, Length), new(0f, 0f, -Length * 0.3f), new(-HalfWidth, 0f, -Length * 0.7f));
        return builder.Build("Map arrow").Mesh;
    }

    static Material Paint(Color color) => new("Map arrow") { Kind = SurfaceKind.Unlit, Color = color };
}
