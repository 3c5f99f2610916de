using System.Numerics;

namespace ZarnWorld;

/// <summary>People who look on.</summary>
public static class Crowd
{
    const int Variants = 3;
    /// <summary>Along x, metres.</summary>
    public const float GroupWidth = 7f;

    static readonly Lazy<SceneryModel[]> groups = new(() => [.. Enumerable.Range(0, Variants).Select(MakeGroup)]);

    /// <summary>Some ten people on their feet, two deep.</summary>
    public static SceneryModel[] Groups => groups.Value;

    /// <summary>Sits on the seats from <paramref name="left"/> to <paramref name="right"/> and looks to −z.</summary>
    internal static void Sit(MeshBuilder builder, Vector3 left, Vector3 right, int seed)
    {
        var tile = CrowdPicture.Seated[seed % CrowdPicture.Seated.Length];
        Show(builder, tile, left, right, 1f, seed * 0.37f % 0.6f);
    }

    /// <summary>Groups on both sides of a road, wherever there is room for them behind its verge.</summary>
    /// <param name="side">-1 on its left, 1 on its right.</param>
    public static void Line(RoadLine line, Terrain terrain, Transform parent, float from, float to, float side, float fromEdge = 8.5f)
    {
        var number = (int)from;
        for (var distance = from; distance < to; distance += GroupWidth + number % 3 * 1.6f, number++)
        {
            var at = line.AtDistance((distance + line.Length) % line.Length);
            var beside = side * (at.Width / 2f + fromEdge + number % 2 * 0.8f);
            var place = at.At(beside);
            if (terrain.DistanceToRoad(place.X, place.Z) < fromEdge * 0.8f) continue;
            Groups[number % Variants].Place(parent, place with { Y = terrain.SurfaceAt(at, beside, place) },
                MathF.Atan2(at.Right.X * side, at.Right.Z * side) * 180f / MathF.PI);
        }
    }

    static SceneryModel MakeGroup(int variant)
    {
        const float half = GroupWidth / 2f;
        var builder = new MeshBuilder("Crowd");
        Show(builder, CrowdPicture.Standing, new(-half + 0.3f, 0.08f, 0.9f), new(half + 0.3f, 0.08f, 0.9f), 2f, variant * 0.21f + 0.1f);
        Show(builder, CrowdPicture.Standing, new(-half, 0f, 0f), new(half, 0f, 0f), 2f, variant * 0.27f);
        return SceneryModel.From("Crowd", builder) with { CastsShadow = false };
    }

    /// <param name="from">Where in the picture, 0 to 1.</param>
    static void Show(MeshBuilder builder, PictureTile tile, Vector3 left, Vector3 right, float height, float from)
    {
        builder.Slot("Crowd").Color = Color.White;
        var up = Vector3.UnitY * height;
        var to = from + Vector3.Distance(left, right) / CrowdPicture.Metres;
        // Lit from above, whichever way they look.
        int Corner(Vector3 at, float x, float y) => builder.Vertex(at, Vector3.Normalize(new(0f, 1f, -0.6f)), tile.At(x, y));
        builder.Quad(Corner(left, from, 1f), Corner(left + up, from, 0.01f), Corner(right + up, to, 0.01f), Corner(right, to, 1f));
    }
}
