using System.Collections.Concurrent;
using System.Reflection;

namespace ZarnWorld;

/// <summary>All cars by their id ("car16"): their data and their models.</summary>
public static class CarModels
{
    const string ResourceFolder = "Cars/";

    static readonly ConcurrentDictionary<string, CarData> datas = [];
    static readonly ConcurrentDictionary<string, Dictionary<string, CarPiece>> pieces = [];
    static readonly ConcurrentDictionary<string, Lock> gates = [];

    /// <summary>Every car with a data file, the player's and the others.</summary>
    public static IReadOnlyList<string> Ids { get; } =
    [
        .. Assembly
            .GetExecutingAssembly()
            .GetManifestResourceNames()
            .Where(n => n.StartsWith(ResourceFolder, StringComparison.Ordinal))
            .Select(n => n[ResourceFolder.Length..^".json".Length])
            .Order(),
    ];

    /// <summary>Those that a player can own: "car2" and so on, by number.</summary>
    public static IReadOnlyList<string> OwnedIds { get; } =
    [
        .. Ids.Where(id => id.StartsWith("car", StringComparison.Ordinal))
            .OrderBy(id => int.Parse(id["car".Length..], System.Globalization.CultureInfo.InvariantCulture)),
    ];

    public const string Police = "police";
    public const string Truck = "truck";
    public const string Trailer = "trailer";

    /// <exception cref="KeyNotFoundException">No such car.</exception>
    public static CarData Data(string carId)
    {
        if (datas.TryGetValue(carId, out var data))
            return data;
        return datas[carId] = CarData.Parse(carId, TextOf(carId));
    }

    static string TextOf(string carId)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(ResourceFolder + carId + ".json")
            ?? throw new KeyNotFoundException($"There is no car \"{carId}\".");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    /// <summary>A new car object; its <see cref="CarModel"/> tells where everything is.</summary>
    public static SceneObject Build(string carId, Transform? parent = null)
    {
        var car = new SceneObject(carId, parent);
        BuildInto(car, carId);
        return car;
    }

    /// <summary>The same below an object that exists already: a template's root.</summary>
    public static void BuildInto(SceneObject car, string carId) => new CarAssembly(carId, Data(carId), PiecesOf(carId)).Build(car);

    /// <summary>Makes the car's shape in the background: one that was never seen would hold up the picture.</summary>
    public static Task Prepare(string carId) =>
        pieces.TryGetValue(carId, out var found) && found.Values.All(p => p.Mesh)
            ? Task.CompletedTask
            : Background.Run(() => PiecesOf(carId));

    /// <summary>One of a car's meshes by itself, for cars that nobody drives.</summary>
    internal static CarPiece Level(string carId, string piece) => PiecesOf(carId)[piece];

    static Dictionary<string, CarPiece> PiecesOf(string carId)
    {
        // Two who want the same wait for one, as when a place is made in the background.
        lock (gates.GetOrAdd(carId, static _ => new()))
            return pieces.TryGetValue(carId, out var found) && found.Values.All(p => p.Mesh)
                ? found
                : pieces[carId] = Load(carId) ?? Make(carId);
    }

    // ---- Finished models are kept in the data folder ----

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
            Log.Warning($"The model of {carId} can't be kept: {e.Message}");
        }
        return made;
    }
}
