using System.Numerics;

namespace TrialsTests;

public class GardenWallTests
{
    [Fact]
    public void Each_piece_of_a_wall_ends_in_a_pier_at_both_sides()
    {
        using var test = new CityGame();
        CityThing[] things = [.. CityPlan.Get().Cells.SelectMany(static cell => cell.Things)];
        CityThing[] pieces = [.. things.Where(static thing => thing.Model.Name == "Garden wall")];
        CityThing[] piers = [.. things.Where(static thing => thing.Model == GardenWalls.Pier)];
        Assert.NotEmpty(pieces);
        foreach (var piece in pieces)
        foreach (var side in (float[])[-1f, 1f])
        {
            var end = piece.Foot + Vector3.Transform(side * piece.Model.Solid!.Value.Extents.X * Vector3.UnitX, piece.Rotation);
            Assert.True(piers.Any(pier => Vector3.Distance(pier.Foot, end) < GardenWalls.PierWidth), $"A wall ends bare at {end}.");
        }
    }
}
