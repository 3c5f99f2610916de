using System.Numerics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Samples of all kinds of surfaces, too small to be seen. Graphics drivers take long to build a program for each new blend mode and kind
/// of texture, so the samples are drawn while the first outdoor scene is still hidden. Other texture sizes may need other programs, so the
/// samples' sizes are powers of two, like those of real surfaces.
/// </summary>
static class SurfaceSpecks
{
    const float Dull = 0f;
    const float Shiny = 0.9f;

    public static readonly Matrix4x4[] Poses = [Matrix4x4.Identity];
    public static readonly PictureTexture Tiled = MakeWhite(repeats: true);
    public static readonly PictureTexture Single = MakeWhite(repeats: false);

    static readonly Mesh Speck = new()
    {
        Name = "Speck",
        Vertices = new Vector3[3],
        Submeshes =
        [
            [0, 1, 2],
        ],
    };

    public static readonly MeshDraw[] All =
    [
        .. InEachPicture(SurfaceKind.Solid, Dull),
        Make(SurfaceKind.Solid, Dull, Tiled, isBroad: true),
        .. InEachPicture(SurfaceKind.Solid, Shiny),
        Make(SurfaceKind.Cutout, Dull, Tiled),
        Make(SurfaceKind.Cutout, Dull, Single),
        Make(SurfaceKind.Cutout, Shiny, Single),
        .. InEachPicture(SurfaceKind.Transparent, Shiny),
        .. InEachPicture(SurfaceKind.Unlit, Dull),
        .. InEachPicture(SurfaceKind.UnlitTransparent, Dull),
        .. InEachPicture(SurfaceKind.Additive, Dull),
    ];

    static MeshDraw[] InEachPicture(SurfaceKind kind, float smoothness) =>
        [Make(kind, smoothness, null), Make(kind, smoothness, Tiled), Make(kind, smoothness, Single)];

    static PictureTexture MakeWhite(bool repeats) => new(4, 4, [.. Enumerable.Repeat(byte.MaxValue, 4 * 4 * 4)]) { Repeats = repeats };

    static MeshDraw Make(SurfaceKind kind, float smoothness, Texture? picture, bool isBroad = false)
    {
        var material = new Material($"Speck of {kind}")
        {
            Kind = kind,
            Smoothness = smoothness,
            Texture = picture,
            IsBroad = isBroad,
        };
        return new(Speck, 0, material, FirstPose: 0, PoseCount: 1, Lights: 0, MayBeShaded: true);
    }
}
