using System.Numerics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// One of each kind of surface in the game, too small to be seen. A driver builds a program when it is first drawn with, which takes
/// long: drawn in the first picture of a place, behind its cover, these keep later pictures from halting.
/// </summary>
static class SurfaceSpecks
{
    const float Dull = 0f, Shiny = 0.9f;

    static readonly PictureTexture White = MakeWhite(repeats: true), Single = MakeWhite(repeats: false);
    static readonly Mesh Speck = new() { Name = "Speck", Vertices = new Vector3[3], Submeshes = [[0, 1, 2]] };
    static readonly Material[] All =
    [
        Make(SurfaceKind.Solid, Dull), Make(SurfaceKind.Solid, Shiny),
        Make(SurfaceKind.Solid, Dull, White), Make(SurfaceKind.Solid, Shiny, White), Make(SurfaceKind.Solid, Dull, White, isBroad: true),
        Make(SurfaceKind.Solid, Dull, Single), Make(SurfaceKind.Solid, Shiny, Single), Make(SurfaceKind.Cutout, Dull, Single),
        Make(SurfaceKind.Cutout, Dull, White), Make(SurfaceKind.Cutout, Shiny, White),
        Make(SurfaceKind.Paint, Shiny), Make(SurfaceKind.Transparent, Shiny), Make(SurfaceKind.Transparent, Dull, White),
        Make(SurfaceKind.UnlitTransparent, Dull, White),
    ];

    public static readonly MeshDraw[] Solid = DrawsOf(isSeeThrough: false), SeeThrough = DrawsOf(isSeeThrough: true);

    static MeshDraw[] DrawsOf(bool isSeeThrough) => [.. All.Where(one => one.Kind.IsSeeThrough() == isSeeThrough)
        .Select(static one => new MeshDraw(Speck, 0, one, FirstPose: 0, PoseCount: 1, Lights: 0, MayBeShaded: true))];

    static PictureTexture MakeWhite(bool repeats) => new(4, 4, [.. Enumerable.Repeat(byte.MaxValue, 4 * 4 * 4)]) { Repeats = repeats };

    static Material Make(SurfaceKind kind, float smoothness, Texture? picture = null, bool isBroad = false) =>
        new($"Speck of {kind}") { Kind = kind, Smoothness = smoothness, Texture = picture, IsBroad = isBroad };
}
