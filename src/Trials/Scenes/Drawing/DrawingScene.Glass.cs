/*
 * Adds exhibits for three surface kinds to the drawing scene: transparent panes, a cutout fence
 * and polished metal. BuildGlassAndFence shapes each object with a MeshBuilder and passes the mesh
 * and a material to Show, which creates the scene object. WireMesh computes the fence's texture in
 * memory. No state is kept in fields; the scene objects hold the results.
 */
using System.Numerics;

namespace ZarnTrials;

static partial class DrawingScene
{
    /// <summary>Panes of glass one behind the other, a wire fence, and metal balls from rough to mirror-like.</summary>
    static void BuildGlassAndFence()
    {
        Color[] tints = [new(0.95f, 0.3f, 0.2f, 0.35f), new(0.2f, 0.75f, 0.4f, 0.35f), new(0.2f, 0.45f, 0.95f, 0.35f)];
        for (var i = 0; i < tints.Length; i++)
        {
            var pane = new MeshBuilder();
            pane.Box(new(0f, 0.95f, 0f), new(1.5f, 1.9f, 0.04f));
            var shown = Show(
                "Pane",
                pane.Build("Pane").Mesh,
                new(4.7f + i * 0.75f, 0f, -0.4f + i * 0.8f),
                new Material("Tinted glass")
                {
                    Kind = SurfaceKind.Transparent,
                    Color = tints[i],
                    Smoothness = 0.95f,
                }
            );
            shown.Transform.EulerAngles = new(0f, -18f, 0f);
        }

        var wire = new Material("Wire")
        {
            Kind = SurfaceKind.Cutout,
            Texture = WireMesh(),
            Color = new(0.75f, 0.78f, 0.8f),
            Smoothness = 0.3f,
        };
        var fence = new MeshBuilder();
        // One quad for each side of the fence, both at z = 11. Swapping left and right reverses
        // the order of the corners, and the normal turns with it from -z to +z, so each quad faces
        // its own way.
        for (var side = 0; side < 2; side++)
        {
            var (left, right) = side == 0 ? (3f, 15f) : (15f, 3f);
            // Texture coordinates grow by 4 per meter, so the 12 m from x = 3 to x = 15 hold 48
            // repeats and the height of 2 m holds 8.
            int At(float x, float y) => fence.Vertex(new(x, y, 11f), new(0f, 0f, side == 0 ? -1f : 1f), new(x * 4f, -y * 4f));
            fence.Quad(At(left, 0f), At(left, 2f), At(right, 2f), At(right, 0f));
        }
        Show("Fence", fence.Build("Fence").Mesh, default, wire);

        // The balls share a mesh, but each has its own material, and therefore its own draw call.
        var ball = new MeshBuilder();
        ball.Pod(default, new(0.62f), squareness: 2f, segments: 28, rings: 18);
        var mesh = ball.Build("Ball").Mesh;
        for (var i = 0; i < 5; i++)
        {
            // Smoothness rises in steps of 0.15, from 0.35 for the first ball to 0.95 for the
            // last.
            var metal = new Material("Metal")
            {
                Color = new(0.95f, 0.78f, 0.5f),
                Metallic = 1f,
                Smoothness = 0.35f + i * 0.15f,
            };
            Show("Ball", mesh, new(-4.9f + i * 0.75f, 0.31f, -3.4f - i * 0.12f), metal);
        }
    }

    static PictureTexture WireMesh()
    {
        const int size = 64;
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var (x, y) = (i % size / (float)size, i / size / (float)size);
            // Distance from t to the nearest whole number, 0 to 0.5. Wires run along both
            // diagonals and meet again where the texture repeats. At (0.5, 0.5) the sum is 1 and
            // the difference 0, so the pixel is wire; at (0.5, 0) both are 0.5, which leaves a
            // hole.
            float Off(float t) => MathF.Abs(t - MathF.Round(t));
            var isWire = Off(x + y) < 0.09f || Off(x - y) < 0.09f;
            // Holes get the same gray as wires and differ only in alpha, so filtering can't blend
            // another color into the edges.
            pixels.AsSpan(i * 4, 3).Fill(230);
            pixels[i * 4 + 3] = isWire ? (byte)255 : (byte)0;
        }
        return new(size, size, pixels);
    }
}
