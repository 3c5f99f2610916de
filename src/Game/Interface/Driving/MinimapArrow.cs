using System.Numerics;

namespace ZarnStudios;

/// <summary>Creates the arrows of players and their cars on the minimap. They are inactive at first.</summary>
public static class MinimapArrow
{
    /// <summary>Height above the car, in meters, so that no bridge hides the arrow.</summary>
    const float Height = 30f;

    const float Length = 13f;
    const float HalfWidth = 8f;

    static readonly Material Own = Paint(Palette.Accent);
    static readonly Material Others = Paint(Palette.Text);

    public static SceneObject Add(Transform car, bool isOwn)
    {
        var arrow = new SceneObject(isOwn ? "Own arrow" : "Rival's arrow", car) { Layer = Layers.Map };
        arrow.SetActive(false);
        arrow.Transform.LocalPosition = new(0f, isOwn ? Height + 5f : Height, 0f);
        arrow.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials, r.CastsShadow) = (Shape(), [isOwn ? Own : Others], false));
        arrow.AddComponent<MapMark>(m => m.IsProminent = isOwn);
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
