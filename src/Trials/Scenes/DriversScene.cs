/*
 * Places every owned car in a grid, seats a person in each and notes a camera view of the seat.
 * Bodies and clothes follow from the car's index alone, so a car keeps its driver as long as the
 * list of ids stays the same. All cars exist at once; PhotoCamera receives the views after the
 * loop, in the order of the ids.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>All cars with a driver at the wheel, seen from the front left. Space goes on to the next car.</summary>
static class DriversScene
{
    const int PerRow = 6;
    const float ColumnSpacing = 4.2f;
    const float RowSpacing = 7f;

    public static readonly SceneDefinition Definition = new("drivers", Build);

    static void Build()
    {
        var sun = new SceneObject("Sun");
        sun.Transform.LocalEulerAngles = new(38f, -60f, 0f);
        sun.AddComponent<Light>(l => l.Intensity = 1.5f);
        var ids = CarModels.OwnedIds;
        List<(Vector3, Vector3, float)> views = [];
        for (var i = 0; i < ids.Count; i++)
        {
            var car = CarModels.Build(ids[i]);
            // New rows go toward -z: car 8 is in column 2 of row 1, at x = 8.4 and z = -7.
            car.Transform.Position = new(i % PerRow * ColumnSpacing, 0f, -(i / PerRow) * RowSpacing);
            // Must agree with the first argument of Place, which depends on the same parity.
            // Because 6 is even, "m" gets only dresses 0, 2 and 4, and "f" only 1, 3 and 5.
            var letter = i % 2 == 0 ? "m" : "f";
            var person = PeopleScene.Place(
                i % 2 == 1,
                default,
                0f,
                $"hair_{i % 5 + 1}_{letter}",
                $"dress_{i % 6}_{letter}",
                $"pant_0_{letter}",
                $"shoe_0_{letter}"
            );
            AtTheWheel.Seat(person.GetComponent<Animator>()!, car.GetComponent<CarModel>()!);
            // Read after the car has been moved. The cars aren't turned, so offsets along the
            // scene's axes are also offsets along the car's.
            var seat = car.GetComponent<CarModel>()!.DriverSeat!.Position + new Vector3(0f, 0.42f, 0.1f);
            views.Add((seat + new Vector3(-2.1f, 0.45f, 1.5f), seat, 36f));
        }
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => c.Near = 0.05f);
        camera.AddComponent<PhotoCamera>(p => p.Places = [.. views]);
    }
}
