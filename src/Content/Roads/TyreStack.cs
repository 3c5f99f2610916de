using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Three tyres on top of each other that end a wild ride.</summary>
static class TyreStack
{
    const float Radius = 0.33f, TyreHeight = 0.24f;
    const int Tyres = 4;

    static readonly Material Red = new("Red tyre") { Color = new(0.62f, 0.1f, 0.08f), Smoothness = 0.25f };
    static readonly Material White = new("White tyre") { Color = new(0.8f, 0.8f, 0.78f), Smoothness = 0.25f };
    static Mesh? mesh;

    public static MeshRenderer Place(Transform parent, Vector3 foot, bool isRed)
    {
        if (!mesh) mesh = Build();
        var stack = new SceneObject("Tyres", parent);
        stack.Transform.Position = foot;
        stack.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (new(0f, Tyres * TyreHeight / 2f, 0f), new(Radius * 2f, Tyres * TyreHeight, Radius * 2f)));
        return stack.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (mesh, isRed ? Red : White));
    }

    static Mesh Build()
    {
        const int sides = 10;
        var builder = new MeshBuilder();
        for (var tyre = 0; tyre < Tyres; tyre++)
        {
            var low = tyre * TyreHeight;
            Span<(float Radius, float Height)> profile = [(Radius * 0.86f, low), (Radius, low + TyreHeight * 0.3f), (Radius, low + TyreHeight * 0.7f), (Radius * 0.86f, low + TyreHeight)];
            for (var i = 0; i + 1 < profile.Length; i++)
                for (var side = 0; side < sides; side++) builder.Face(At(profile[i], side), At(profile[i + 1], side), At(profile[i + 1], side + 1), At(profile[i], side + 1));
        }
        for (var side = 0; side < sides; side++) builder.Face(new(0f, Tyres * TyreHeight - 0.08f, 0f), At((Radius * 0.86f, Tyres * TyreHeight), side + 1), At((Radius * 0.86f, Tyres * TyreHeight), side));
        return builder.Build("Tyres").Mesh;

        static Vector3 At((float Radius, float Height) ring, int side)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / sides);
            return new(cos * ring.Radius, ring.Height, sin * ring.Radius);
        }
    }
}
