using System.Numerics;

namespace ZarnEngine;

/// <summary>Footprint of an occluder: its corners seen from above, counterclockwise, and the height of its top.</summary>
readonly record struct Wall(Vector2 A, Vector2 B, Vector2 C, Vector2 D, float Top)
{
    public static Wall Of(Occluder box)
    {
        var turn = Rotations.FromEuler(0f, box.Heading, 0f);
        return new(Corner(-1f, -1f), Corner(1f, -1f), Corner(1f, 1f), Corner(-1f, 1f), box.Foot.Y + box.Size.Y);

        Vector2 Corner(float x, float z)
        {
            var corner = box.Foot + Vector3.Transform(new(x * box.Size.X / 2f, 0f, z * box.Size.Z / 2f), turn);
            return new(corner.X, corner.Z);
        }
    }
}
