using ZarnEngine;

namespace ZarnContent;

/// <summary>Cars that only stand about: the real ones as they look from afar, without anything that moves.</summary>
static class ParkedCars
{
    /// <summary>Nearer than this, metres, more than a moving car's far form is worth its price.</summary>
    const float DistantFrom = 90f, SeenTo = 240f;

    static readonly string[] Ids = ["car2", "car12", "car14", "car17", "car30", "car33", "car37", "car38"];
    static readonly Lazy<SceneryModel[]> models = new(() => [.. Ids.Select(Make)]);

    public static SceneryModel[] Models => models.Value;

    static SceneryModel Make(string carId)
    {
        var near = CarModels.Level(carId, CarPieces.Far);
        return near with { Solid = near.Mesh.Bounds, NearTo = DistantFrom, SeenTo = SeenTo, FromAfar = CarModels.Level(carId, CarPieces.Distant) };
    }
}
