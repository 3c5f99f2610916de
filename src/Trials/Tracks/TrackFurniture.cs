using System.Numerics;

namespace ZarnTrials;

/// <summary>Objects and markings on a track.</summary>
static class TrackFurniture
{
    static readonly Color White = new(0.9f, 0.9f, 0.88f);
    static readonly Color Dark = new(0.12f, 0.12f, 0.13f);

    /// <summary>Paints a white circle on the ground.</summary>
    public static void Ring(Vector3 center, float radius)
    {
        const int sides = 72;
        const float width = 0.2f;
        var ring = new MeshBuilder("Line");
        for (var i = 0; i < sides; i++)
        {
            Vector3 At(int side, float r) =>
                center + new Vector3(MathF.Sin(MathF.Tau * side / sides), 0f, MathF.Cos(MathF.Tau * side / sides)) * r;
            ring.Face(At(i, radius), At(i, radius + width), At(i + 1, radius + width), At(i + 1, radius));
        }
        Show($"Circle of {radius} m", ring, isSolid: false);
    }

    /// <summary>
    /// Builds a ramp that rises along z from its foot. It can have a level top, and ends either in a ramp down or in a drop.
    /// </summary>
    public static void Slope(string name, Vector3 foot, float width, float degrees, float height, float top, bool hasRampDown)
    {
        var run = height / MathF.Tan(degrees * MathF.PI / 180f);
        List<(float Z, float Y)> profile = [(0f, 0f), (run, height)];
        if (top > 0f)
            profile.Add((run + top, height));
        profile.Add((run + top + (hasRampDown ? run : 0.01f), 0f));

        var slope = new MeshBuilder("Concrete");
        for (var i = 0; i + 1 < profile.Count; i++)
        {
            var (a, b) = (profile[i], profile[i + 1]);
            Vector3 At((float Z, float Y) p, float side, float y) => foot + new Vector3(side * width / 2f, y, p.Z);
            slope.Color = Color.White;
            slope.Face(At(a, -1f, a.Y), At(b, -1f, b.Y), At(b, 1f, b.Y), At(a, 1f, a.Y));
            slope.Color = new(0.95f, 0.75f, 0.15f);
            slope.Face(At(b, -1f, 0f), At(b, -1f, b.Y), At(a, -1f, a.Y), At(a, -1f, 0f));
            slope.Face(At(a, 1f, 0f), At(a, 1f, a.Y), At(b, 1f, b.Y), At(b, 1f, 0f));
        }
        Show(name, slope, isSolid: true);
    }

    /// <summary>Paints a checkered line across the road and puts a gate over it.</summary>
    public static void StartLine(RoadLine line, float distance)
    {
        const float square = 0.7f;
        const float beamHeight = 5.6f;
        var at = line.AtDistance(distance);
        var half = at.Width / 2f;
        var paint = new MeshBuilder("Paint");
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < (int)(at.Width / square); column++)
        {
            paint.Color = (row + column) % 2 == 0 ? White : Dark;
            var corner = at.At(-half + column * square, 0.015f) + at.Forward * (row * square);
            var (along, across) = (at.Forward * square, at.Right * square);
            paint.Face(corner, corner + along, corner + along + across, corner + across);
        }
        Show("Start line", paint, isSolid: false);

        var beam = new Solids().Paint(Dark);
        foreach (var side in new[] { -1f, 1f })
            beam.Box(new(side * (half + 1.8f), beamHeight / 2f, 0f), new(0.4f, beamHeight, 0.4f));
        beam.Box(new(0f, beamHeight, 0f), new(at.Width + 4f, 1f, 0.3f));
        for (var i = 0; i < 12; i++)
            beam.Paint(i % 2 == 0 ? White : new(0.8f, 0.15f, 0.12f))
                .Box(new((i - 5.5f) * (at.Width + 3f) / 12f, beamHeight, -0.16f), new((at.Width + 3f) / 12f, 0.7f, 0.02f));
        var gate = new SceneObject("Start gate");
        gate.Transform.SetPositionAndRotation(at.Position, Rotations.Look(at.Forward));
        var mesh = beam.Build("Start gate");
        gate.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial, r.IsStatic) = (mesh, new Material("Gate") { Smoothness = 0.3f }, true)
        );
        foreach (var side in new[] { -1f, 1f })
            gate.AddComponent<BoxCollider>(c =>
                (c.Center, c.Size) = (new(side * (half + 1.8f), beamHeight / 2f, 0f), new(0.4f, beamHeight, 0.4f))
            );
    }

    static void Show(string name, MeshBuilder builder, bool isSolid)
    {
        var (mesh, slots) = builder.Build(name);
        var shown = new SceneObject(name);
        shown.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterials = [.. slots.Select(GroundMaterials.For)];
            r.IsStatic = true;
            r.CastsShadow = isSolid;
        });
        if (!isSolid)
            return;
        shown.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        shown.SetGround(Ground.Concrete);
    }
}
