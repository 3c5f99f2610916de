using ZarnContent;
using ZarnEngine;

namespace ContentTests.Tracks;

public class CarTestTests
{
    [Fact]
    public void The_car_that_others_are_measured_against_is_what_its_design_says()
    {
        var folder = Directory.CreateTempSubdirectory("car-test-").FullName;
        using var game = new Game(new GameOptions { DataFolder = folder, IsStepped = true });
        VehicleContent.Register(game);
        var figures = CarTest.Run(game, CarDesigns.Default);
        foreach (var (name, least, most) in new[]
        {
            ("topSpeedKmh", 230.0, 310.0), ("zeroTo100Seconds", 4.5, 8.0), ("quarterMileSeconds", 12.5, 16.0), ("brake100To0Metres", 34.0, 55.0),
            ("lateralGripG", 0.85, 1.2), ("turningCircleMetres", 9.0, 14.0), ("slopeSlipMetres", 0.0, 0.01),
        })
            Assert.True((double)figures[name]! >= least && (double)figures[name]! <= most, $"{name}: {figures[name]}");
    }
}
