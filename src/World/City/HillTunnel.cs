using System.Numerics;

namespace ZarnWorld;

/// <summary>An avenue on the hill that runs under a park: a long concrete hall with trees on its roof.</summary>
public static class HillTunnel
{
    const int Column = 13;
    const int Row = 9;

    /// <summary>Distance between each end of the tunnel and the next intersection, in meters.</summary>
    const float FromCrossing = 24f;

    /// <summary>Length of one piece, in meters.</summary>
    const float Piece = 8f;

    const float Height = 6.2f;
    const float Roof = 1.5f;
    const float Parapet = 1.1f;
    const float Lintel = 0.8f;
    static readonly float Half = StreetKind.Avenue.ToFronts - 0.4f;
    static readonly float Curb = StreetKind.Avenue.Half + 0.7f;

    static readonly Color Concrete = new(0.56f, 0.55f, 0.53f);
    static readonly Color Dark = new(0.3f, 0.3f, 0.31f);
    static readonly Color Lawn = new(0.42f, 0.56f, 0.26f);

    static readonly Vector2 From = CityMap.Corner(Column, Row);
    static readonly Vector2 To = CityMap.Corner(Column + 1, Row);
    static readonly Vector2 Way = Vector2.Normalize(To - From);

    public static Vector2 Middle => (From + To) / 2f;
    static float Length => Vector2.Distance(From, To) - 2f * FromCrossing;

    /// <summary>Whether a place is inside the tunnel, where street lamps and trees must not be placed.</summary>
    internal static bool Covers(Vector2 position)
    {
        var from = position - Middle;
        return MathF.Abs(Vector2.Dot(from, Way)) < Length / 2f + 1f && MathF.Abs(Vector2.Dot(from, StreetNet.LeftOf(Way))) < Half + 1f;
    }

    static Vector3 Foot => CityLand.On(Middle);
    static float Heading => MathF.Atan2(Way.X, Way.Y) * 180f / MathF.PI;

    public static CoveredWay Inside =>
        new(
            Foot,
            Heading,
            new(new(0f, Height / 2f, 0f), new(2f * Half, 3f * Height, Length)),
            [.. Enumerable.Range(-2, 5).Select(static i => At(0f, Height - 0.4f, i * Length / 5f))]
        );

    public static void Build(Transform root)
    {
        var (foot, heading) = (Foot, Heading);
        var builder = new MeshBuilder("Paint");
        var pieces = (int)MathF.Round(Length / Piece);
        for (var i = 0; i < pieces; i++)
        {
            var (near, far) = (Length * (i / (float)pieces - 0.5f), Length * ((i + 1f) / pieces - 0.5f));
            AddPiece(builder, near, far);
            if (i > 0)
                AddColumns(builder, near);
        }
        AddPortal(builder, -Length / 2f, -1f);
        AddPortal(builder, Length / 2f, 1f);
        var (mesh, slots) = builder.Build("Tunnel");
        var tunnel = new SceneObject("Tunnel", root);
        tunnel.Transform.SetPositionAndRotation(foot, Rotations.FromEuler(0f, heading, 0f));
        tunnel.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials, r.IsStatic) = (mesh, [.. slots.Select(SceneryMaterials.For)], true)
        );
        tunnel.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        for (var i = 0; i < 12; i++)
        {
            var (along, aside) = (Length * ((i + 0.5f) / 12f - 0.5f), (i % 3 - 1) * 7f);
            var position = Middle + Way * along - StreetNet.LeftOf(Way) * aside;
            Trees
                .Broadleaves[i % 4]
                .Place(
                    tunnel.Transform,
                    new(position.X, foot.Y + Up(along) + Height + Roof - 0.05f, position.Y),
                    i * 70f,
                    0.6f + 0.05f * (i % 4)
                );
        }
    }

    /// <summary>Height of the street at this point, relative to the middle.</summary>
    static float Up(float along) => CityLand.Level(Middle + Way * along) - CityLand.Level(Middle);

    static Vector3 At(float aside, float up, float along) => new(aside, Up(along) + up, along);

    static void AddPiece(MeshBuilder builder, float near, float far)
    {
        const float outside = 0.35f;
        const float top = Height + Roof;
        builder.Slot("Paint").Color = Dark;
        builder.Face(At(-Half, Height, near), At(Half, Height, near), At(Half, Height, far), At(-Half, Height, far));
        builder.Color = Concrete;
        builder.Face(At(-Half, -0.5f, near), At(-Half, Height, near), At(-Half, Height, far), At(-Half, -0.5f, far));
        builder.Face(At(Half, -0.5f, far), At(Half, Height, far), At(Half, Height, near), At(Half, -0.5f, near));
        // The outer sides, with a low wall around the lawn.
        builder.Color = Concrete * 0.9f;
        const float edge = top + Parapet;
        builder.Face(
            At(-Half - outside, -0.5f, far),
            At(-Half - outside, edge, far),
            At(-Half - outside, edge, near),
            At(-Half - outside, -0.5f, near)
        );
        builder.Face(
            At(Half + outside, -0.5f, near),
            At(Half + outside, edge, near),
            At(Half + outside, edge, far),
            At(Half + outside, -0.5f, far)
        );
        foreach (var side in (float[])[-1f, 1f])
        {
            var (inner, outer) = (side * Half, side * (Half + outside));
            var (left, right) = side < 0f ? (outer, inner) : (inner, outer);
            builder.Face(At(left, edge, near), At(left, edge, far), At(right, edge, far), At(right, edge, near));
        }
        builder.Color = Lawn;
        builder.Face(At(-Half, top, near), At(-Half, top, far), At(Half, top, far), At(Half, top, near));
        // A row of lamps over each half of the road.
        builder.Slot("Warm glow").Color = Color.White;
        foreach (var aside in (float[])[-Curb * 0.5f, Curb * 0.5f])
        {
            var lamp = At(aside, Height - 0.05f, (near + far) / 2f);
            builder.Face(
                lamp + new Vector3(-0.15f, 0f, -1.1f),
                lamp + new Vector3(0.15f, 0f, -1.1f),
                lamp + new Vector3(0.15f, 0f, 1.1f),
                lamp + new Vector3(-0.15f, 0f, 1.1f)
            );
        }
    }

    /// <summary>Adds columns between the road and the sidewalks.</summary>
    static void AddColumns(MeshBuilder builder, float along)
    {
        builder.Slot("Paint").Color = Concrete * 1.1f;
        foreach (var aside in (float[])[-Curb, Curb])
            builder.Block(At(aside, Height / 2f, along), new(0.6f, Height, 0.9f));
    }

    static void AddPortal(MeshBuilder builder, float along, float side)
    {
        var (low, high) = (Height - Lintel, Height + Roof + Parapet);
        builder.Slot("Paint").Color = Concrete * 1.15f;
        builder.Box(At(0f, (low + high) / 2f, along + side * 0.4f), new(2f * Half + 1.6f, high - low, 0.8f));
        foreach (var aside in (float[])[-Half - 0.2f, Half + 0.2f])
            builder.Box(At(aside, high / 2f, along + side * 0.4f), new(1.2f, high, 0.8f));
        builder.Color = new(0.95f, 0.74f, 0.15f);
        builder.Box(At(0f, low + 0.12f, along + side * 0.82f), new(2f * Curb, 0.24f, 0.04f));
    }
}
