using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

public sealed partial class RoadBuilder
{
    static readonly Color KerbRed = new(0.72f, 0.12f, 0.1f), KerbWhite = new(0.9f, 0.9f, 0.88f);

    const float RailFromEdge = 2.4f, RailHeight = 0.62f, RailThickness = 0.08f;
    const float WallHeight = 0.95f, WallThickness = 0.35f;

    /// <summary>Kerb, verge and barrier, from the asphalt outwards.</summary>
    void Side(int index, in RoadSample a, in RoadSample b, bool isRight)
    {
        var (kerbA, kerbB) = isRight ? (a.RightKerb, b.RightKerb) : (a.LeftKerb, b.LeftKerb);
        var sign = isRight ? 1f : -1f;
        var (edgeA, edgeB) = (a.Width / 2f, b.Width / 2f);
        if (kerbA + kerbB > 0f) Kerb(index, a, b, sign, kerbA, kerbB);

        var (outA, outB) = (edgeA + KerbWidth * kerbA, edgeB + KerbWidth * kerbB);
        var side = isRight ? a.Design.RightSide : a.Design.LeftSide;
        if (a.Design.Cover == RoadCover.None) Verge(a, b, sign, outA, outB, side);

        var barrier = a.Design.Cover == RoadCover.Bridge ? RoadBarrier.Wall : a.Design.Cover == RoadCover.Tunnel ? RoadBarrier.None : isRight ? a.Design.RightBarrier : a.Design.LeftBarrier;
        if (barrier == RoadBarrier.Rail) Rail(index, a, b, sign * (outA + RailFromEdge), sign * (outB + RailFromEdge));
        if (barrier == RoadBarrier.Wall) Wall(a, b, sign * (edgeA + KerbWidth + WallThickness), sign * (edgeB + KerbWidth + WallThickness), a.Design.Cover == RoadCover.Bridge ? -1.2f : -0.6f);
    }

    void Kerb(int index, in RoadSample a, in RoadSample b, float sign, float kerbA, float kerbB)
    {
        look.Slot("Kerb");
        look.Color = index % 2 == 0 ? KerbRed : KerbWhite;
        var (edgeA, edgeB) = (a.Width / 2f, b.Width / 2f);
        // Rises from the road, and falls a little at its back.
        Span<(float Out, float Up)> profile = [(0f, 0f), (0.7f, KerbHeight), (1f, 0.02f)];
        for (var i = 0; i + 1 < profile.Length; i++)
        {
            var (from, to) = (profile[i], profile[i + 1]);
            Vector3 Place(in RoadSample s, float edge, float kerb, (float Out, float Up) at) => s.At(sign * (edge + at.Out * KerbWidth * kerb), at.Up * kerb);
            var (p, q, r, t) = (Place(a, edgeA, kerbA, from), Place(b, edgeB, kerbB, from), Place(b, edgeB, kerbB, to), Place(a, edgeA, kerbA, to));
            Flat(sign, p, q, r, t);
            TouchSide(Ground.Kerb, sign, p, q, r, t);
        }
    }

    /// <summary>Three strips that leave the road's lean behind and dip below the terrain at their outer end.</summary>
    void Verge(in RoadSample a, in RoadSample b, float sign, float outA, float outB, Ground ground)
    {
        look.Slot(ground.ToString());
        Span<float> reach = [0f, 2.5f, 6f, VergeWidth];
        var before = (Place(a, outA, 0f), Place(b, outB, 0f));
        for (var i = 1; i < reach.Length; i++)
        {
            var next = (Place(a, outA, reach[i]), Place(b, outB, reach[i]));
            VergeQuad(sign, before.Item1, before.Item2, next.Item2, next.Item1);
            TouchSide(ground, sign, before.Item1, before.Item2, next.Item2, next.Item1);
            before = next;
        }

        Vector3 Place(in RoadSample s, float edge, float beyond)
        {
            var beside = s.At(sign * (edge + beyond), -0.02f);
            if (beyond == 0f) return beside;
            var part = beyond / VergeWidth;
            var land = terrain.HeightAt(beside.X, beside.Z) + Terrain.RoomAt(beyond) - 0.35f * part;
            return beside with { Y = float.Lerp(beside.Y, land, part * part * (3f - 2f * part)) };
        }
    }

    void VergeQuad(float sign, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, d - a) * sign);
        if (sign > 0f) look.Quad(Corner(a), Corner(b), Corner(c), Corner(d));
        else look.Quad(Corner(d), Corner(c), Corner(b), Corner(a));

        int Corner(Vector3 at)
        {
            look.Color = Terrain.Tint(at);
            return look.Vertex(at, normal, new(at.X / TextureLength, at.Z / TextureLength));
        }
    }

    void Flat(float sign, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        if (sign > 0f) look.Face(a, b, c, d);
        else look.Face(d, c, b, a);
    }

    void TouchSide(Ground ground, float sign, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        if (sign > 0f) Touch(ground, a, b, c, d);
        else Touch(ground, d, c, b, a);
    }

    /// <summary>Two beams on posts.</summary>
    void Rail(int index, in RoadSample a, in RoadSample b, float outA, float outB)
    {
        var (footA, footB) = (OnGround(a, outA), OnGround(b, outB));
        look.Slot("Steel");
        look.Color = Color.White;
        Beam(footA, footB, RailHeight - 0.17f, 0.15f, RailThickness);
        Beam(footA, footB, RailHeight, 0.15f, RailThickness);
        if (index % 2 == 0) Beam(footA - a.Forward * 0.05f, footA + a.Forward * 0.05f, RailHeight / 2f - 0.1f, RailHeight + 0.3f, 0.12f);
        TouchBox(footA, footB, RailHeight / 2f, RailHeight, RailThickness);
    }

    void Wall(in RoadSample a, in RoadSample b, float outA, float outB, float bottom)
    {
        look.Slot("Concrete");
        look.Color = Color.White;
        var (footA, footB) = (a.At(outA), b.At(outB));
        Beam(footA, footB, (WallHeight + bottom) / 2f, WallHeight - bottom, WallThickness);
        TouchBox(footA, footB, (WallHeight + bottom) / 2f, WallHeight - bottom, WallThickness);
    }

    Vector3 OnGround(in RoadSample sample, float beside)
    {
        var place = sample.At(beside);
        var part = RailFromEdge / VergeWidth;
        var land = terrain.HeightAt(place.X, place.Z) + Terrain.RoomAt(RailFromEdge);
        return place with { Y = float.Lerp(place.Y, land, part * part * (3f - 2f * part)) };
    }

    /// <summary>A bar from foot to foot; its middle lies so high above them.</summary>
    void Beam(Vector3 from, Vector3 to, float middle, float height, float thickness) => Bar(look, from, to, middle, height, thickness);

    void TouchBox(Vector3 from, Vector3 to, float middle, float height, float thickness)
    {
        if (!touch.TryGetValue(Ground.Default, out var mesh)) touch[Ground.Default] = mesh = new MeshBuilder();
        Bar(mesh, from, to, middle, height, thickness);
    }

    static void Bar(MeshBuilder mesh, Vector3 from, Vector3 to, float middle, float height, float thickness)
    {
        var along = Vector3.Normalize((to - from) with { Y = 0f });
        var aside = new Vector3(along.Z, 0f, -along.X) * (thickness / 2f);
        var (low, high) = (Vector3.UnitY * (middle - height / 2f), Vector3.UnitY * (middle + height / 2f));
        var (a, b, c, d) = (from - aside, from + aside, to + aside, to - aside);
        mesh.Face(a + high, d + high, c + high, b + high);
        mesh.Face(a + low, d + low, d + high, a + high);
        mesh.Face(c + low, b + low, b + high, c + high);
        mesh.Face(b + low, a + low, a + high, b + high);
        mesh.Face(d + low, c + low, c + high, d + high);
    }
}
