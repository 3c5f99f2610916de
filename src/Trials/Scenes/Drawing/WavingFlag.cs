/*
 * Turns the mesh of its object's MeshRenderer into a two-sided cloth with a wave running through
 * it. OnCreated allocates the arrays and fills in colors and indices, which then stay fixed; Bend
 * rewrites positions and normals, once at creation and then each frame. Both methods count squares
 * column by column with eight vertices each, so a change to this layout must be made in both. The
 * renderer needs a mesh before this component is created.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>A checkered cloth whose mesh is recalculated each frame.</summary>
sealed class WavingFlag : Component
{
    const int Columns = 14;
    const int Rows = 8;
    const float Width = 1.75f;
    const float Height = 1f;

    Mesh mesh = null!;

    protected override void OnCreated()
    {
        mesh = GetComponent<MeshRenderer>()!.Mesh!;
        // Each square has eight vertices of its own: four for each side of the cloth. Neighbors can't share them, because their colors
        // differ.
        mesh.Vertices = new Vector3[Columns * Rows * 8];
        mesh.Normals = new Vector3[mesh.Vertices.Length];
        mesh.Colors = new Color[mesh.Vertices.Length];
        var indices = new int[Columns * Rows * 12];
        for (var square = 0; square < Columns * Rows; square++)
        {
            var (first, shade) = (
                square * 8,
                (square / Rows + square % Rows) % 2 == 0 ? new Color(0.93f, 0.93f, 0.93f) : new Color(0.06f, 0.06f, 0.07f)
            );
            mesh.Colors.AsSpan(first, 8).Fill(shade);
            // Corners 0 to 3 belong to the front and 4 to 7 to the back. The back's triangles run
            // the other way around, 4, 6, 5 against 0, 1, 2, so they face the opposite side.
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3, 4, 6, 5, 4, 7, 6];
            for (var i = 0; i < 12; i++)
                indices[square * 12 + i] = first + corners[i];
        }
        mesh.Submeshes = [indices];
        Bend();
    }

    protected override void OnFrame() => Bend();

    void Bend()
    {
        for (var square = 0; square < Columns * Rows; square++)
        for (var corner = 0; corner < 4; corner++)
        {
            // Corners go around the square from the lower left: up, right, down. Square 9 is in
            // column 1, row 1, so its corner 2 is at column 2, row 2.
            var (column, row) = (square / Rows + (corner is 2 or 3 ? 1 : 0), square % Rows + (corner is 1 or 2 ? 1 : 0));
            var x = column * Width / Columns;
            // Subtracting the time makes the wave travel toward larger x.
            var phase = x * 4.6f - Time.Now * 6f + row * 0.12f;
            var (sin, cos) = MathF.SinCos(phase);
            // Zero at x = 0, so that edge doesn't swing; the free end swings about 0.23 m each
            // way.
            var strength = 0.13f * x;
            var position = new Vector3(x, row * Height / Rows - x * 0.06f, sin * strength);
            // The slope of the wave along x is about cos * strength * 4.6, since 4.6 is the factor
            // of x in the phase. The smaller effects of the growing strength and of the row are
            // left out.
            var normal = Vector3.Normalize(new(cos * strength * 4.6f, 0f, -1f));
            (mesh.Vertices[square * 8 + corner], mesh.Vertices[square * 8 + corner + 4]) = (position, position);
            (mesh.Normals[square * 8 + corner], mesh.Normals[square * 8 + corner + 4]) = (normal, -normal);
        }
        mesh.Changed();
    }
}
