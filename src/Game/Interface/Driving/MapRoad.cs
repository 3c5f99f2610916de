using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <summary>Draws a path as a flat ribbon that only the map shows.</summary>
static class MapRoad
{
    /// <param name="points">Number of points to use, counted from the start of the path. If it's all of them, the ribbon is closed.</param>
    /// <param name="height">Height of the whole ribbon. If null, it follows the road.</param>
    public static SceneObject Add(Transform? parent, VehicleAIPath path, Material paint, float width, int points, float? height = null)
    {
        var builder = new MeshBuilder();
        var edges = new (int Left, int Right)[points];
        for (var i = 0; i < points; i++)
        {
            var (here, next) = (PointAt(i), PointAt((i + 1) % path.SpacedPointsCount));
            var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, next - here)) * (width * 0.5f);
            edges[i] = (builder.Vertex(here - aside, Vector3.UnitY), builder.Vertex(here + aside, Vector3.UnitY));
        }
        for (var i = 0; i < (points == path.SpacedPointsCount ? points : points - 1); i++)
        {
            var (near, far) = (edges[i], edges[(i + 1) % points]);
            builder.Quad(near.Left, far.Left, far.Right, near.Right);
        }
        var ribbon = new SceneObject("Road on the map", parent) { Layer = Layers.Map };
        var mesh = builder.Build("Map road").Mesh;
        ribbon.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials, r.CastsShadow) = (mesh, [paint], false));
        return ribbon;

        Vector3 PointAt(int index)
        {
            var point = path.GetSpacedPoint(index).Curve.position;
            return point with { Y = height ?? point.Y };
        }
    }
}
