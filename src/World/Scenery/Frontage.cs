using System.Numerics;

namespace ZarnWorld;

/// <summary>Places houses wall to wall along both sides of a road, wherever there is room.</summary>
public static class Frontage
{
    /// <summary>Gap between two houses, in meters.</summary>
    const float Gap = 0.4f;

    /// <param name="pick">
    /// Returns the house to place next. The arguments are the number of earlier calls, and the distance along the road, in meters. Null
    /// leaves a gap.
    /// </param>
    /// <param name="setBack">Distance from the edge of the road to the fronts, in meters.</param>
    /// <param name="reservedArea">Area without houses, like a square or a shore.</param>
    public static void Build(
        RoadLine line,
        Terrain terrain,
        Transform parent,
        Func<int, float, SceneryModel?> pick,
        float setBack,
        Bounds? reservedArea = null
    )
    {
        List<Vector2[]> taken = [];
        List<Occluder> closed = [];
        var number = 0;
        foreach (var side in (float[])[-1f, 1f])
            for (var distance = 0f; distance < line.Length; )
            {
                var model = pick(number++, distance);
                if (model is not { Solid: { } solid })
                {
                    distance += 12f;
                    continue;
                }
                var at = line.AtDistance((distance + solid.Size.X / 2f) % line.Length);
                var foot = at.At(side * (at.Width / 2f + setBack + solid.Extents.Z - solid.Center.Z));
                var heading = MathF.Atan2(at.Right.X * side, at.Right.Z * side) * 180f / MathF.PI;
                Vector2[] ground = Corners(foot, heading, solid);
                if (
                    Array.TrueForAll(ground, corner => terrain.DistanceToRoad(corner.X, corner.Y) > setBack * 0.7f)
                    && !taken.Exists(other => Footprints.Overlap(ground, other))
                    && reservedArea?.Contains(foot with { Y = reservedArea.Value.Center.Y }) != true
                )
                {
                    foot.Y = terrain.HeightAt(foot.X, foot.Z);
                    model.Place(parent, foot, heading);
                    taken.Add(ground);
                    closed.Add(Closed(foot, heading, solid));
                    distance += solid.Size.X + Gap;
                }
                else
                    distance += 3f;
            }
        new SceneObject("Closed fronts", parent).AddComponent<Occluders>(c => c.Boxes = [.. closed]);
    }

    static Occluder Closed(Vector3 foot, float heading, Bounds solid)
    {
        const float inset = 0.1f;
        var middle = foot + Vector3.Transform(solid.Center with { Y = 0f }, Rotations.FromEuler(0f, heading, 0f));
        return new(middle, solid.Size with { Y = solid.Max.Y } - new Vector3(inset), heading);
    }

    static Vector2[] Corners(Vector3 foot, float heading, Bounds solid)
    {
        var turn = Rotations.FromEuler(0f, heading, 0f);
        return [Corner(-1f, -1f), Corner(1f, -1f), Corner(1f, 1f), Corner(-1f, 1f)];

        Vector2 Corner(float x, float z)
        {
            var position = foot + Vector3.Transform(solid.Center + solid.Extents * new Vector3(x, 0f, z), turn);
            return new(position.X, position.Z);
        }
    }
}
