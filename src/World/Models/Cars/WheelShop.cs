using System.Collections.Concurrent;

namespace ZarnWorld;

/// <summary>Wheel meshes by size. Cars with the same wheels share them.</summary>
public static class WheelShop
{
    static readonly ConcurrentDictionary<(string, float, float, float), CarPiece> made = [];

    public static CarPiece Tire(float radius, float width, float rimRadius) =>
        Get("Tyre", radius, width, rimRadius, () => new(WheelMeshes.Tire(radius, width, rimRadius), [WheelSlots.Tire]));

    public static CarPiece Plain(float radius, float width, float rimRadius) =>
        Get("Plain", radius, width, rimRadius, () => WheelMeshes.Plain(radius, width, rimRadius));

    public static CarPiece Shadow(float radius, float width) => Get("Shadow", radius, width, 0, () => WheelMeshes.Shadow(radius, width));

    public static CarPiece Barrel(float width, float rimRadius) =>
        Get("Barrel", width, rimRadius, 0, () => WheelMeshes.Barrel(width, rimRadius));

    public static CarPiece Edge(float width, float rimRadius) =>
        Get("Edge", width, rimRadius, 0, () => new(WheelMeshes.RimEdge(width, rimRadius), [CarMaterials.RimPaint]));

    public static CarPiece Disc(float radius) => Get("Disc", radius, 0, 0, () => new(WheelMeshes.Disc(radius), [WheelSlots.Disc]));

    public static CarPiece Caliper(float discRadius) =>
        Get("Calliper", discRadius, 0, 0, () => new(WheelMeshes.Caliper(discRadius), [WheelSlots.Caliper]));

    public static CarPiece Face(int face, float width, float rimRadius, bool isPlain = false) =>
        Get((isPlain ? "PlainFace" : "Face") + face, width, rimRadius, 0, () =>
        {
            var mesh = RimFaces.Build(face, rimRadius, width, isPlain, out var slots);
            return DarkParts.Merge(new(mesh, slots), isPlain);
        });

    static CarPiece Get(string what, float a, float b, float c, Func<CarPiece> make)
    {
        // Tuning rims are built on background threads.
        lock (made)
        {
            if (made.TryGetValue((what, a, b, c), out var piece) && piece.Mesh)
                return piece;
            return made[(what, a, b, c)] = make();
        }
    }
}
