using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

/// <summary>Blend shapes of the face: how far each vertex moves for each expression.</summary>
static class FaceShapes
{
    /// <summary>Vertex movements shorter than this, in meters, are dropped.</summary>
    const float MinMove = 0.00015f;

    static readonly (string Name, Func<HeadForm, Vector3, Vector3> Move)[] All =
    [
        ("A", static (h, p) => Chin(p, -0.0070f)),
        ("Angry", static (h, p) => Brows(p, inner: -0.0045f, outer: 0.0010f)),
        ("CloseEyes", static (h, p) => h.LidMove(p)),
        ("E", static (h, p) => Corners(p, 0.0030f, 0f) + Chin(p, -0.0025f)),
        ("M", static (h, p) => Corners(p, -0.0012f, 0f)),
        ("Aim", static (h, p) => p.X > 0f ? h.LidMove(p) * 0.75f : Vector3.Zero),
        ("AngryMouth", static (h, p) => Corners(p, 0.0005f, -0.0035f)),
        ("Happy", static (h, p) => Corners(p, 0.0028f, 0.0034f)),
        ("HappyEyes", static (h, p) => h.LidMove(p) * 0.28f + Brows(p, inner: 0.0015f, outer: 0.0020f)),
        ("O", static (h, p) => Corners(p, -0.0050f, 0f) + Chin(p, -0.0050f)),
    ];

    public static BlendShape[] Of(Human human, Vector3[] vertices)
    {
        var head = new HeadForm(human);
        return
        [
            .. All.Select(shape =>
            {
                List<int> moved = [];
                List<Vector3> moves = [];
                for (var i = 0; i < vertices.Length; i++)
                {
                    var move = shape.Move(head, vertices[i]);
                    if (move.LengthSquared() < MinMove * MinMove)
                        continue;
                    moved.Add(i);
                    moves.Add(move);
                }
                return new BlendShape(shape.Name, [.. moved], [.. moves]);
            }),
        ];
    }

    /// <summary>Moves the corners of the mouth.</summary>
    static Vector3 Corners(Vector3 p, float outward, float up)
    {
        var near = Bell(Vector3.Distance(MirrorRight(p), new(0.0235f, 1.6190f, 0.0830f)), 0f, 0.013f);
        return new(MathF.Sign(p.X) * outward * near, up * near, 0f);
    }

    static Vector3 Chin(Vector3 p, float up) =>
        new(0f, up * Ease(p.Z, 0.01f, 0.05f) * Ease(1.6165f - p.Y, 0f, 0.005f) * Ease(p.Y, 1.545f, 1.575f), 0f);

    static Vector3 Brows(Vector3 p, float inner, float outer)
    {
        var q = MirrorRight(p);
        if (q.Z < 0.03f)
            return Vector3.Zero;
        var near = Bell(q.Y, 1.7030f, 0.010f);
        return new(0f, near * (inner * Bell(q.X, 0.014f, 0.012f) + outer * Bell(q.X, 0.042f, 0.012f)), 0f);
    }
}
