using System.Numerics;

namespace ZarnWorld;

/// <summary>The map of the city: flat strips far below everything else, which only the map's cameras see.</summary>
public static class CityMapSheet
{
    const float Depth = -60f;
    const float Layer = 2f;

    /// <summary>Half the length of each side, in meters. This is enough for the widest screens, and for upright windows.</summary>
    const float Half = 4500f;

    static readonly Color Land = new(0.14f, 0.18f, 0.23f);
    static readonly Color Water = new(0.1f, 0.28f, 0.4f);
    static readonly Color Green = new(0.15f, 0.31f, 0.24f);
    static readonly Color Site = new(0.24f, 0.27f, 0.33f);
    static readonly Color SmallStreet = new(0.5f, 0.56f, 0.65f);
    static readonly Color Avenue = new(0.68f, 0.73f, 0.8f);
    static readonly Color Highway = new(0.93f, 0.72f, 0.36f);
    static readonly Material Paint = new("City map") { Kind = SurfaceKind.Unlit };

    /// <summary>The area that the complete map must show.</summary>
    public static readonly Bounds Area = new(new(0f, Depth, 20f), new(2940f, 1f, 2360f));

    public static SceneObject Build(Transform root)
    {
        var builder = new MeshBuilder { Color = Water };
        Sheet(builder, new(-Half, 0f, -Half), new(Half, 0f, Half), 0);
        Shore(builder);
        foreach (var face in CityPlan.Streets.Faces)
        {
            var (column, row) = CityMap.BlockAt(face.Middle);
            var site = CitySite.At(column, row);
            if (site is null)
                continue;
            builder.Color = site == CitySite.Park || site == CitySite.Lookout ? Green : Site;
            foreach (var (a, b, c) in Polygons.Triangulate(face.Corners))
                builder.Triangle(At(a, 2), At(c, 2), At(b, 2));
        }
        foreach (var kind in (StreetKind[])[StreetKind.Lane, StreetKind.Street, StreetKind.Avenue, StreetKind.Highway])
        {
            if (kind.IsHighway)
                builder.Color = Highway;
            else
                builder.Color = kind == StreetKind.Avenue ? Avenue : SmallStreet;
            var half = kind.Half * 1.25f + 1f;
            foreach (var street in CityPlan.Streets.Streets)
            {
                if (street.Kind != kind)
                    continue;
                int layer;
                if (kind.IsHighway)
                    layer = 5;
                else
                    layer = kind == StreetKind.Avenue ? 4 : 3;
                Ribbon(CityPlan.Streets.Nodes[street.From], CityPlan.Streets.Nodes[street.To], half, layer);
            }
        }
        builder.Color = SmallStreet * 0.8f;
        Ribbon(Underpass.Line.From, Underpass.Line.To, 4f, 3);
        var mesh = builder.Build("City map").Mesh;
        var map = new SceneObject(mesh.Name, root) { Layer = Layers.Map };
        map.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.CastsShadow) = (mesh, Paint, false));
        return map;

        void Ribbon(Vector2 a, Vector2 b, float half, int layer)
        {
            var direction = Vector2.Normalize(b - a);
            var aside = StreetNet.LeftOf(direction) * half;
            // A little longer, to close gaps in bends.
            a -= direction * half * 0.6f;
            b += direction * half * 0.6f;
            builder.Quad(At(a + aside, layer), At(b + aside, layer), At(b - aside, layer), At(a - aside, layer));
        }

        int At(Vector2 position, int layer) => builder.Vertex(new(position.X, Depth + layer * Layer, position.Y), Vector3.UnitY);
    }

    static void Sheet(MeshBuilder builder, Vector3 low, Vector3 high, int layer)
    {
        var height = Depth + layer * Layer;
        builder.Face(new(low.X, height, low.Z), new(low.X, height, high.Z), new(high.X, height, high.Z), new(high.X, height, low.Z));
    }

    /// <summary>Draws the land down to the sea, and the river across it.</summary>
    static void Shore(MeshBuilder builder)
    {
        const float step = 60f;
        const float quay = 8f;
        var height = Depth + Layer;
        builder.Color = Land;
        for (var x = -Half; x < Half; x += step)
        {
            var (a, b) = (ShoreAt(x), ShoreAt(x + step));
            builder.Face(new(x, height, a), new(x, height, Half), new(x + step, height, Half), new(x + step, height, b));
        }
        builder.Color = Water;
        for (var z = -1100f; z < Half; z += step)
        {
            var ((left, right), (nextLeft, nextRight)) = (Banks(z), Banks(z + step));
            builder.Face(
                new(left, height + 1f, z),
                new(nextLeft, height + 1f, z + step),
                new(nextRight, height + 1f, z + step),
                new(right, height + 1f, z)
            );
        }

        static float ShoreAt(float x) => CityMap.OffShore(new(x, 0f)) - quay;

        static (float, float) Banks(float z)
        {
            var middle = CityMap.RiverAt(z);
            return (middle - CityMap.RiverWidth / 2f + quay, middle + CityMap.RiverWidth / 2f - quay);
        }
    }
}
