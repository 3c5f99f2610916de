/*
 * Adds one posed shape to the ground geometry from which a tile is built. Triangles and boxes are
 * passed on as such, while other shapes are tessellated first; either way, the points handed over
 * are in world space.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>A shape of the static world with its pose. Shapes never change, so other threads may read them.</summary>
readonly record struct StaticShape(RigidBodyShape Shape, Quaternion Rotation, Vector3 Position)
{
    public void AddTo(GroundShapes ground)
    {
        if (Shape is TriangleShape triangle)
        {
            // The shape holds only an index into its mesh, so its corners are looked up there.
            ref readonly var corners = ref triangle.Mesh.Indices[triangle.Index];
            var vertices = triangle.Mesh.Vertices;
            ground.AddTriangle(ToWorld(vertices[corners.IndexA]), ToWorld(vertices[corners.IndexB]), ToWorld(vertices[corners.IndexC]));
        }
        else if (Shape is SolidShape { OriginalShape: BoxShape box } solid)
        {
            var size = (Vector3)box.Size;
            Span<Vector3> corners = stackalloc Vector3[8];
            // The box's transformation and offset inside its solid come first, then the pose of
            // the whole shape.
            for (var i = 0; i < 8; i++)
                corners[i] = ToWorld(JVector.Transform(size * GroundShapes.CornerOfBox(i), solid.Transformation) + solid.Translation);
            ground.AddBox(corners);
        }
        else
        {
            // A lambda in a struct can't capture this, so the pose is copied to locals.
            var (rotation, position) = (Rotation, Position);
            ground.AddSolid(
                ShapeHelper
                    .Tessellate(Shape, subdivisions: 2)
                    .Select(t =>
                        (
                            position + Vector3.Transform(t.V0, rotation),
                            position + Vector3.Transform(t.V1, rotation),
                            position + Vector3.Transform(t.V2, rotation)
                        )
                    )
            );
        }
    }

    Vector3 ToWorld(Vector3 point) => Position + Vector3.Transform(point, Rotation);
}
