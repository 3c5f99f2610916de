/*
 * Blends each vertex's bone matrices by weight, then writes the moved position and packed normal
 * into the caller's array.
 */
using System.Numerics;

namespace ZarnEngine;

/// <summary>Moves the vertices of a mesh with its bones.</summary>
static class Skinning
{
    public static void Move(Mesh mesh, MeshSkin skin, Vector3[] from, Matrix4x4[] bones, PosedVertex[] to)
    {
        var (normals, indices, weights) = (mesh.Normals, skin.Bones, skin.Weights);
        for (var i = 0; i < to.Length; i++)
        {
            var k = i * MeshSkin.BonesPerVertex;
            // Most vertices depend on one or two bones.
            Matrix4x4 move;
            // The strongest bone comes first, so the other three share only about 0.001 here and
            // are dropped.
            if (weights[k] >= 0.999f)
                move = bones[indices[k]];
            else
            {
                move = bones[indices[k]] * weights[k] + bones[indices[k + 1]] * weights[k + 1];
                if (weights[k + 2] > 0f)
                    move += bones[indices[k + 2]] * weights[k + 2];
                if (weights[k + 3] > 0f)
                    move += bones[indices[k + 3]] * weights[k + 3];
            }
            var normal = Vector3.TransformNormal(normals[i], move);
            // Blending can change the length, so this rescales it to 127, which fits an sbyte: (0,
            // 0.5, 0) times 254 gives 127. The floor prevents division by zero.
            normal *= 127f / MathF.Max(normal.Length(), 1e-6f);
            to[i] = new()
            {
                Position = Vector3.Transform(from[i], move),
                NormalX = (sbyte)normal.X,
                NormalY = (sbyte)normal.Y,
                NormalZ = (sbyte)normal.Z,
            };
        }
    }
}
