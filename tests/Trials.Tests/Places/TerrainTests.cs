using System.Numerics;

namespace TrialsTests;

public class TerrainTests
{
    /// <summary>
    /// Objects are placed by the height that the terrain reports. Beyond its edge, the distant land continues without a gap.
    /// </summary>
    [Fact]
    public void The_terrain_matches_its_height_function_and_has_no_holes()
    {
        using var game = new SceneGame("garage");
        var area = new Bounds(new(2000f, 0f, 2000f), new(700f, 0f, 450f));
        var plot = new Bounds(new(1800f, 3f, 1900f), new(90f, 0f, 60f));
        var road = new RoadLine([new(1700f, 2050f, 4f), new(1950f, 2000f, 12f), new(2200f, 2100f, 2f)], isClosed: false);
        var terrain = new Terrain(area, 25f, [plot], road);
        terrain.Build();
        var random = new Random(1);
        for (var i = 0; i < 4000; i++)
        {
            // Some of the points lie outside the area.
            var position = area.Center + new Vector3(random.NextSingle() - 0.5f, 0f, random.NextSingle() - 0.5f) * area.Size * 1.1f;
            Assert.True(Physics.Raycast(position with { Y = 400f }, -Vector3.UnitY, out var hit, 800f), $"A hole at {position}.");
            if (!area.Contains(position))
                continue;
            Assert.Equal(terrain.HeightAt(position.X, position.Z), hit.Point.Y, 0.01f);
            if (plot.Contains(position with { Y = plot.Center.Y }))
                Assert.Equal(plot.Center.Y, hit.Point.Y, 0.15f);
        }
    }
}
