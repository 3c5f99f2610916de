/*
 * Makes box-shaped scenery from a size and the center of its underside. Block has Faces write the
 * six sides into a mesh, places the model under the yard and puts it on the ground layer. Wall
 * calls Block and then adds cover objects around the same box.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>Builds the walls, steps and floors of the yard, with their colliders and cover.</summary>
sealed class YardBuilder(Transform yard)
{
    /// <summary>Size of a texture in the world, in meters.</summary>
    const float TextureSize = 2f;

    /// <param name="foot">Center of the underside.</param>
    public SceneObject Block(
        string slot,
        Vector3 foot,
        Vector3 size,
        float turn = 0f,
        Color? color = null,
        float pitch = 0f,
        bool moves = false
    )
    {
        // The mesh is centered on its origin, so placing it adds half the height to the foot.
        var builder = new MeshBuilder(slot) { Color = color ?? Color.White };
        Faces(builder, size / 2f);
        var block = SceneryModel.From(slot, builder, new(Vector3.Zero, size)).Place(yard, foot + new Vector3(0f, size.Y / 2f, 0f), turn);
        // This replaces the whole rotation, so the turn is given again. The block tilts about its
        // center, not its foot.
        if (pitch != 0f)
            block.Transform.Rotation = Rotations.FromEuler(pitch, turn, 0f);
        block.Layer = Layers.Ground;
        block.GetComponent<MeshRenderer>()!.IsStatic = !moves;
        return block;
    }

    /// <summary>Adds a wall with cover on every side that is long enough.</summary>
    public void Wall(string slot, Vector3 foot, Vector3 size, float turn = 0f, Color? color = null)
    {
        const float MinWallLength = 0.8f;
        Block(slot, foot, size, turn, color);
        for (var side = 0; side < 4; side++)
        {
            // Width and depth swap on every other side. A wall of 2.4 by 0.4 m gets cover on its
            // two long sides only, a crate of 1.1 by 1.1 m on all four.
            var (width, depth) = side % 2 == 0 ? (size.X, size.Z) : (size.Z, size.X);
            if (width < MinWallLength)
                continue;
            var cover = new SceneObject("Cover", yard);
            var middle = foot + new Vector3(0f, size.Y / 2f, 0f);
            cover.Transform.SetPositionAndRotation(middle, Rotations.FromEuler(0f, turn + 90f * side, 0f));
            Cover.Add(cover, new(width, size.Y, depth));
        }
    }

    static void Faces(MeshBuilder builder, Vector3 half)
    {
        foreach (
            var normal in (ReadOnlySpan<Vector3>)
                [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ]
        )
        {
            var up = normal.Y != 0f ? Vector3.UnitZ : Vector3.UnitY;
            var across = Vector3.Cross(normal, up);
            // Half the extent of the face along each of its two axes. Corner scales these by -1 or
            // 1.
            var (width, height) = (MathF.Abs(Vector3.Dot(across, half)), MathF.Abs(Vector3.Dot(up, half)));
            int Corner(float x, float y) =>
                builder.Vertex(
                    normal * half * Vector3.Abs(normal) + across * (x * width) + up * (y * height),
                    normal,
                    new(x * width / TextureSize, -y * height / TextureSize)
                );
            // As across is derived from the normal, this order of corners winds all six faces the
            // same way.
            builder.Quad(Corner(-1f, -1f), Corner(-1f, 1f), Corner(1f, 1f), Corner(1f, -1f));
        }
    }
}
