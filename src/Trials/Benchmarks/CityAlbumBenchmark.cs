using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Takes pictures from a thousand random places on the streets, to be checked for floating objects and for gaps between houses.
/// Alternatively reads the places from a text file: each line holds x and z of the camera, then x and z of the point it looks at.
/// </summary>
static class CityAlbumBenchmark
{
    const int Pictures = 1000;
    const int FramesBefore = 4;
    const int MaxFrames = 200;

    /// <summary>Angles to the direction of the street, in degrees, so that some pictures show the houses from the front.</summary>
    static readonly float[] turns = [0f, 55f, -55f];

    static readonly (TimeOfDay Hour, int Quality)[] parts =
    [
        (CityHours.Morning, 0),
        (TimeOfDay.Evening, 3),
        (TimeOfDay.Night, 0),
        (CityHours.Morning, 3),
        (TimeOfDay.Evening, 0),
        (TimeOfDay.Night, 3),
    ];

    public static readonly Benchmark Definition = new(
        "city-album",
        "1,000 pictures of random streets; option: the folder to save them in, or a file with the places",
        static game => Run(game, "city-album")
    )
    {
        NeedsWindow = true,
        RunOn = Run,
    };

    static JsonObject Run(Game game, string named)
    {
        var isFile = File.Exists(named);
        var folder = isFile ? Path.ChangeExtension(named, null) : named;
        (Vector3 Eye, Vector3 At)[] places = isFile
            ? [.. File.ReadLines(named).Select(Read)]
            : [.. CityEyes.Random(seed: 11).Take(Pictures)];
        Directory.CreateDirectory(folder);
        game.Scenes.Load(CityScene.Definition.Name);
        game.Frame(0.02f);
        using var list = new StreamWriter(Path.Combine(folder, "places.txt"));
        var (eye, world) = (Camera.Main!.Transform, GP_Environment.Instance!);
        var part = -1;
        foreach (var (number, (place, at)) in places.Index())
        {
            if (number * parts.Length / places.Length != part)
                Begin(game, world, parts[part = number * parts.Length / places.Length]);
            var offset = Vector3.Transform(at - place, Rotations.FromEuler(0f, isFile ? 0f : turns[number % turns.Length], 0f));
            eye.Position = place;
            eye.LookAt(place + offset);
            foreach (var cell in world.lods)
            {
                cell.cam = eye;
                cell.CheckDistanceUpdate();
            }
            for (var frame = 0; frame < FramesBefore || !world.IsFilled && frame < MaxFrames; frame++)
                game.FrameAndPicture(0.002f);
            game.Window!.SavePicture(Path.Combine(folder, $"{number:0000}.png"));
            list.WriteLine(
                FormattableString.Invariant(
                    $"{number:0000} at {place.X:0.0} {place.Z:0.0}, way {offset.X:0} {offset.Z:0}, {CityMap.At(new Vector2(place.X, place.Z))}"
                )
            );
        }
        return new() { ["pictures"] = places.Length, ["folder"] = Path.GetFullPath(folder) };
    }

    static (Vector3 Eye, Vector3 At) Read(string line)
    {
        float[] numbers =
        [
            .. line.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(static word => float.Parse(word, CultureInfo.InvariantCulture)),
        ];
        return (On(numbers[0], numbers[1]), On(numbers[2], numbers[3]));

        static Vector3 On(float x, float z) => new(x, CityLand.Level(new(x, z)) + CityEyes.EyeHeight, z);
    }

    static void Begin(Game game, GP_Environment world, (TimeOfDay Hour, int Quality) part)
    {
        game.Preferences.SetInt("QUALITY", part.Quality);
        Screen.QualityLevel = part.Quality;
        world.CheckTutorialDistance();
        part.Hour.Apply(world.highDeviceLight);
        CityHours.Haze.Apply();
    }
}
