/*
 * Builds a stack of four tyres in red and in white, each on first use and then shared. Make shapes
 * two meshes, a detailed one for near and a plain six-sided drum for afar, and gives both the same
 * solid box. Turn does the shaping by sweeping a profile around the upright axis.
 */
using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Painted tyres on top of each other that end a wild ride.</summary>
static class TyreStack
{
    public const float Radius = 0.33f;
    const float TyreHeight = 0.24f;
    const int Tyres = 4;

    static readonly Lazy<SceneryModel> red = new(() => Make(new(0.75f, 0.16f, 0.13f))), white = new(() => Make(new(0.88f, 0.88f, 0.86f)));

    public static SceneryModel Red => red.Value;
    public static SceneryModel White => white.Value;

    static SceneryModel Make(Color color)
    {
        const float height = Tyres * TyreHeight;
        var (near, far) = (new MeshBuilder("Paint") { Color = color }, new MeshBuilder("Paint") { Color = color * 0.93f });
        for (var tyre = 0; tyre < Tyres; tyre++)
        {
            var low = tyre * TyreHeight;
            // Each tyre narrows to 86 percent of the radius at its foot and top, which makes the
            // grooves: the second spans 0.24 to 0.48 m and has full width from 0.312 to 0.408 m.
            Turn(near, 10, [(Radius * 0.86f, low), (Radius, low + TyreHeight * 0.3f), (Radius, low + TyreHeight * 0.7f), (Radius * 0.86f, low + TyreHeight)]);
        }
        near.Color = color * 0.55f;
        Turn(near, 10, [(Radius * 0.86f, height), (Radius * 0.45f, height - 0.05f), (0f, height - 0.16f)]);
        Turn(far, 6, [(Radius, 0f), (Radius, height)]);
        far.Color = color * 0.7f;
        Turn(far, 6, [(Radius, height), (0f, height)]);
        var solid = new Bounds(new(0f, height / 2f, 0f), new(Radius * 2f, height, Radius * 2f));
        return SceneryModel.From("Tyres", near, solid) with { FromAfar = SceneryModel.From("Tyres", far, solid), NearTo = 28f, SeenTo = 260f };
    }

    /// <summary>
    /// The profile must run up the outside and inwards over the top, since its direction decides
    /// which way the faces look. A radius of 0 closes the shape.
    /// </summary>
    static void Turn(MeshBuilder builder, int sides, ReadOnlySpan<(float Radius, float Height)> profile)
    {
        for (var i = 0; i + 1 < profile.Length; i++)
            for (var side = 0; side < sides; side++) builder.Face(At(profile[i], side), At(profile[i + 1], side), At(profile[i + 1], side + 1), At(profile[i], side + 1));

        Vector3 At((float Radius, float Height) ring, int side)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / sides);
            return new(cos * ring.Radius, ring.Height, sin * ring.Radius);
        }
    }
}
