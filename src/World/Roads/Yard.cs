using System.Numerics;

namespace ZarnWorld;

/// <summary>A paved rectangle on level ground, such as a parking lot, a lane, or a forecourt.</summary>
public static class Yard
{
    const float Above = 0.05f;
    const float BayWidth = 2.7f;
    const float BayLength = 5.2f;
    const float LineWidth = 0.1f;

    /// <summary>Maximum size of the squares that give the paving its color variation, in meters.</summary>
    const float Cell = 4f;

    /// <param name="plate">Its center is at the height of the ground.</param>
    /// <param name="hasBays">Whether to mark parking bays along the two sides that run along z.</param>
    public static void Lay(Transform parent, Bounds plate, Ground surface = Ground.Asphalt, bool hasBays = false)
    {
        var (min, size) = (plate.Min, plate.Size);
        var builder = new MeshBuilder(surface.ToString());
        var (columns, rows) = ((int)MathF.Ceiling(size.X / Cell), (int)MathF.Ceiling(size.Z / Cell));
        for (var x = 0; x <= columns; x++)
        for (var z = 0; z <= rows; z++)
        {
            var at = new Vector3(min.X + size.X * x / columns, plate.Center.Y + Above, min.Z + size.Z * z / rows);
            builder.Color = Color.White * (0.82f + 0.14f * Noise.Layers(at.X / 13f, at.Z / 13f, 3, seed: 21));
            builder.Vertex(at, Vector3.UnitY, new(at.X / 3.5f, at.Z / 3.5f));
        }
        for (var x = 0; x < columns; x++)
        for (var z = 0; z < rows; z++)
        {
            var v = x * (rows + 1) + z;
            builder.Quad(v, v + 1, v + rows + 2, v + rows + 1);
        }
        var touch = builder.Build("Yard").Mesh;
        if (hasBays)
            MarkBays(builder, plate);
        var (mesh, slots) = builder.Build("Yard");
        var yard = new SceneObject("Yard", parent);
        yard.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterials = [.. slots.Select(GroundMaterials.For)];
            r.IsStatic = true;
            r.CastsShadow = false;
        });
        yard.AddComponent<MeshCollider>(c => c.Mesh = touch);
        yard.SetGround(surface);
    }

    /// <summary>Centers of a yard's parking bays, with the heading of a car parked nose in.</summary>
    public static IEnumerable<(Vector3 Place, float Heading)> Bays(Bounds plate)
    {
        for (var z = plate.Min.Z + BayWidth / 2f + 0.5f; z < plate.Max.Z - BayWidth / 2f; z += BayWidth)
        {
            yield return (new(plate.Min.X + BayLength / 2f, plate.Center.Y + Above, z), -90f);
            yield return (new(plate.Max.X - BayLength / 2f, plate.Center.Y + Above, z), 90f);
        }
    }

    static void MarkBays(MeshBuilder builder, Bounds plate)
    {
        builder.Slot("Line").Color = Color.White;
        foreach (var (position, _) in Bays(plate))
        {
            var up = position.Y + 0.015f;
            var (left, right, z) = (position.X - BayLength / 2f, position.X + BayLength / 2f, position.Z - BayWidth / 2f);
            builder.Face(new(left, up, z), new(left, up, z + LineWidth), new(right, up, z + LineWidth), new(right, up, z));
        }
    }
}
