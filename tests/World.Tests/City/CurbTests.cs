using System.Numerics;

namespace WorldTests;

public class CurbTests
{
    /// <summary>Half the combined length of a car and a dumpster, in meters.</summary>
    const float MinGap = 3.6f;

    /// <summary>Maximum lateral offset between objects at the same curb, in meters.</summary>
    const float MaxCurbOffset = 1f;

    [Fact]
    public void No_car_is_parked_inside_roadworks()
    {
        using var game = new TestGame();
        var things = CityPlan.Get().Cells.SelectMany(static cell => cell.Things).ToArray();
        var cars = things.Where(static thing => ParkedCars.Models.Contains(thing.Model)).ToArray();
        var works = things
            .Where(static thing => thing.Model == ConstructionSites.Dumpster || thing.Model == ConstructionSites.Digging)
            .ToArray();
        Assert.True(works.Length > 20 && cars.Length > 500, $"There are {works.Length} works and {cars.Length} cars.");
        var taken = works.Where(work => cars.Any(car => IsIn(work, car))).Select(static work => $"{work.Model.Name} at {work.Foot:0}");
        Assert.Empty(taken);

        static bool IsIn(CityThing work, CityThing car)
        {
            var offset = Vector3.Transform(car.Foot - work.Foot, Quaternion.Inverse(work.Rotation));
            return MathF.Abs(offset.Z) < MinGap && MathF.Abs(offset.X) < MaxCurbOffset && MathF.Abs(offset.Y) < 2f;
        }
    }
}
