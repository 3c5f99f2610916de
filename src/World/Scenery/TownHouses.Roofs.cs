using System.Numerics;

namespace ZarnWorld;

/// <remarks>Roofs and gables.</remarks>
public static partial class TownHouses
{
    /// <summary>Number of steps of a stepped gable, from the eaves to the top.</summary>
    const int Steps = 4;

    /// <returns>Height of the roof above the walls, in meters.</returns>
    static float AddTop(MeshBuilder builder, RoofKind top, float x, float z, float wall, Color paint, Color roof)
    {
        var rise = top switch
        {
            RoofKind.Steps or RoofKind.Gable => x * 1.2f,
            RoofKind.Eaves => 3.6f,
            RoofKind.Mansard => 2.9f,
            _ => 1.1f,
        };
        builder.Color = roof;
        if (top is RoofKind.Steps or RoofKind.Gable)
            AddGable(builder, x, z, wall, rise, top == RoofKind.Steps, paint);
        else if (top == RoofKind.Eaves)
            AddEaves(builder, x, z, wall, rise, paint, roof);
        else if (top == RoofKind.Terrace)
            AddTerrace(builder, x, z, wall, rise, paint);
        else
        {
            builder.TaperedBox(new(0f, wall + rise / 2f, 0f), new(2f * x, rise, 2f * z), new(1f, 0.76f));
            AddDormers(builder, x, wall + 0.45f, -z + 0.12f, run: 0.8f, Trim, roof);
        }
        builder.Slot("Paint");
        return rise;
    }

    /// <summary>Adds a roof whose ridge is perpendicular to the street.</summary>
    static void AddGable(MeshBuilder builder, float x, float z, float wall, float rise, bool hasSteps, Color paint)
    {
        var high = wall + rise;
        builder.Face(new(-x, wall, -z), new(-x, wall, z), new(0f, high, z), new(0f, high, -z));
        builder.Face(new(0f, high, -z), new(0f, high, z), new(x, wall, z), new(x, wall, -z));
        builder.Color = paint;
        builder.Face(new(x, wall, z), new(0f, high, z), new(-x, wall, z));
        if (hasSteps)
            AddSteps(builder, x, -z, wall, rise, paint);
        else
        {
            builder.Face(new(-x, wall, -z), new(0f, high, -z), new(x, wall, -z));
            builder.Color = Trim;
            var (tip, up) = (new Vector3(0f, high - 0.2f, -z - 0.1f), 0.5f * Vector3.UnitY);
            foreach (var side in (float[])[-1f, 1f])
            {
                var low = new Vector3(side * (x + 0.25f), wall - 0.5f, -z - 0.1f);
                if (side < 0f)
                    builder.Face(low, low + up, tip + up, tip);
                else
                    builder.Face(tip, tip + up, low + up, low);
            }
        }
        builder.Slot("Windows").Color = Color.White;
        builder.Front(new(0f, wall + rise * 0.36f, -z - 0.12f), 0.95f, 1.35f);
    }

    /// <summary>Adds a stepped gable that hides the edge of the roof.</summary>
    static void AddSteps(MeshBuilder builder, float x, float front, float wall, float rise, Color paint)
    {
        const float height = 1f / Steps;
        for (var step = 0; step < Steps; step++)
        {
            var (half, low) = (x * (1f - step * height), wall + rise * step * height);
            builder.Color = paint;
            builder.Front(new(0f, low + rise * height / 2f + 0.25f, front - 0.04f), 2f * half, rise * height + 0.5f);
            builder.Color = Trim;
            foreach (var side in (float[])[-1f, 1f])
                builder.Front(new(side * (half - x * height / 2f), low + rise * height + 0.6f, front - 0.06f), x * height + 0.1f, 0.24f);
        }
    }

    /// <summary>Adds a roof whose ridge is parallel to the street.</summary>
    static void AddEaves(MeshBuilder builder, float x, float z, float wall, float rise, Color paint, Color roof)
    {
        var high = wall + rise;
        builder.Face(new(-x, wall, -z - 0.3f), new(-x, high, 0f), new(x, high, 0f), new(x, wall, -z - 0.3f));
        builder.Face(new(x, wall, z), new(x, high, 0f), new(-x, high, 0f), new(-x, wall, z));
        builder.Color = paint;
        builder.Face(new(-x, wall, z), new(-x, high, 0f), new(-x, wall, -z));
        builder.Face(new(x, wall, -z), new(x, high, 0f), new(x, wall, z));
        AddDormers(builder, x, wall + 0.5f, -z + 0.4f, run: 1.45f * z / rise, paint, roof);
    }

    /// <summary>Adds a roof terrace behind a parapet.</summary>
    static void AddTerrace(MeshBuilder builder, float x, float z, float wall, float rise, Color paint)
    {
        builder.Color = Stone;
        builder.Face(new(-x, wall, -z), new(-x, wall, z), new(x, wall, z), new(x, wall, -z));
        builder.Color = Trim;
        builder.Walls(new(-x, wall, -z - 0.04f), new(x, wall + rise, z));
        builder.Color = paint * 0.9f;
        builder.Block(new(x * 0.3f, wall + 1.3f, 1.5f), new(x, 2.6f, 4f));
    }

    /// <param name="run">Horizontal distance, in meters, over which the roof rises by the height of a dormer.</param>
    static void AddDormers(MeshBuilder builder, float x, float foot, float front, float run, Color wall, Color roof)
    {
        const float half = 0.75f;
        const float height = 1.5f;
        const float eaves = 0.1f;
        var count = x > 4f ? 3 : 2;
        for (var i = 0; i < count; i++)
        {
            var (at, top, back) = ((2f * i + 1f - count) * x / count, foot + height, front + run);
            var (left, right) = (at - half, at + half);
            builder.Slot("Paint").Color = wall;
            builder.Front(new(at, foot + height / 2f, front), 2f * half, height);
            builder.Face(new(left, top, back), new(left, top, front), new(left, foot, front));
            builder.Face(new(right, foot, front), new(right, top, front), new(right, top, back));
            builder.Color = roof * 0.9f;
            builder.Face(
                new(left - eaves, top, front - 0.15f),
                new(left - eaves, top + eaves, back),
                new(right + eaves, top + eaves, back),
                new(right + eaves, top, front - 0.15f)
            );
            builder.Slot("Windows").Color = Color.White;
            builder.Front(new(at, foot + height / 2f, front - 0.04f), 1f, 1.1f);
        }
    }
}
