using System.Collections.Concurrent;
using System.Reflection;

namespace ZarnWorld;

/// <summary>Data and models of all cars, by their id, such as "car16".</summary>
public static class CarModels
{
    const string ResourceFolder = "Cars/";

    static readonly ConcurrentDictionary<string, CarData> knownData = [];
    static readonly ConcurrentDictionary<string, Dictionary<string, CarPiece>> pieces = [];
    static readonly ConcurrentDictionary<string, Lock> locks = [];

    /// <summary>Ids of all cars with a data file, including those that players can't own.</summary>
    public static IReadOnlyList<string> Ids { get; } =
    [
        .. Assembly
            .GetExecutingAssembly()
            .GetManifestResourceNames()
            .Where(n => n.StartsWith(ResourceFolder, StringComparison.Ordinal))
            .Select(n => n[ResourceFolder.Length..^".json".Length])
            .Order(),
    ];

    /// <summary>Ids of the cars that players can own, sorted by number.</summary>
    public static IReadOnlyList<string> OwnedIds { get; } =
    [
        .. Ids.Where(id => id.StartsWith("car", StringComparison.Ordinal))
            .OrderBy(id => int.Parse(id["car".Length..], System.Globalization.CultureInfo.InvariantCulture)),
    ];

    public const string Police = "police";
    public const string Truck = "truck";
    public const string Trailer = "trailer";

    /// <exception cref="KeyNotFoundException">There is no such car.</exception>
    public static CarData Data(string carId)
    {
        if (knownData.TryGetValue(carId, out var data))
            return data;
        return knownData[carId] = CarData.Parse(carId, ReadText(carId));
    }

    static string ReadText(string carId)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(ResourceFolder + carId + ".json")
            ?? throw new KeyNotFoundException($"There is no car \"{carId}\".");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    /// <summary>Creates a car object. Its <see cref="CarModel"/> component refers to all of its parts.</summary>
    public static SceneObject Build(string carId, Transform? parent = null)
    {
        var car = new SceneObject(carId, parent);
        BuildInto(car, carId);
        return car;
    }

    /// <summary>Builds the car into an existing object, such as the root of a template.</summary>
    public static void BuildInto(SceneObject car, string carId) => new CarAssembly(carId, Data(carId), PiecesOf(carId)).Build(car);

    /// <summary>Builds the car's meshes in the background, so that the first use of a car doesn't cause a stutter.</summary>
    public static Task Prepare(string carId) =>
        pieces.TryGetValue(carId, out var found) && found.Values.All(p => p.Mesh)
            ? Task.CompletedTask
            : Background.Run(() => PiecesOf(carId));

    /// <summary>Returns a single mesh of a car, for parked cars and traffic in the scenery.</summary>
    internal static CarPiece Level(string carId, string piece) => PiecesOf(carId)[piece];

    static Dictionary<string, CarPiece> PiecesOf(string carId)
    {
        // Concurrent requests for the same car share one build.
        lock (locks.GetOrAdd(carId, static _ => new()))
            return pieces.TryGetValue(carId, out var found) && found.Values.All(p => p.Mesh)
                ? found
                : pieces[carId] = Load(carId) ?? Make(carId);
    }

    // ---- Cache of built models in the data folder ----

    static string FileOf(string carId) => $"models/{carId}.bin";

    static Dictionary<string, CarPiece>? Load(string carId)
    {
        try
        {
            return Game.Current.Storage.Read(FileOf(carId)) is { } file ? PieceFile.Read(file) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static Dictionary<string, CarPiece> Make(string carId)
    {
        var made = CarPieces.Build(Data(carId));
        try
        {
            Game.Current.Storage.Write(FileOf(carId), PieceFile.Write(made));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The model of {carId} can't be cached: {e.Message}");
        }
        return made;
    }
}
