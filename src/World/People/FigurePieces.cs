using System.Collections.Concurrent;

namespace ZarnWorld;

/// <summary>
/// The meshes of bodies ("man", "woman") and of everything worn, by item id. Generating one takes a second or more, so this runs in the
/// background, and the result is cached in the data folder.
/// </summary>
public static class FigurePieces
{
    static readonly ConcurrentDictionary<string, Dictionary<string, CarPiece>> ready = new();
    static readonly ConcurrentDictionary<string, Task<Dictionary<string, CarPiece>>> requested = new();
    static readonly ConcurrentDictionary<string, Lock> gates = new();

    public static string BodyOf(bool isWoman) => isWoman ? "woman" : "man";

    /// <exception cref="KeyNotFoundException">No wearable item has this id.</exception>
    public static Task<Dictionary<string, CarPiece>> Get(string id)
    {
        if (ready.TryGetValue(id, out var known))
            return Task.FromResult(known);
        var storage = Game.Current.Storage;
        // Share the task: further ones would only block the threads that generate the meshes.
        return requested.GetOrAdd(id, _ => Background.Run(() => GetNow(storage, id)));
    }

    /// <summary>Returns the meshes synchronously. Blocks the current frame if they aren't ready.</summary>
    internal static Dictionary<string, CarPiece> GetNow(string id) => GetNow(Game.Current.Storage, id);

    static Dictionary<string, CarPiece> GetNow(DataFolder storage, string id)
    {
        // Concurrent requests for the same id share one result.
        lock (gates.GetOrAdd(id, static _ => new()))
            return ready.TryGetValue(id, out var known) ? known : ready[id] = Load(storage, id) ?? Make(storage, id);
    }

    static string FileOf(string id) => $"models/people/{id}.bin";

    static Dictionary<string, CarPiece>? Load(DataFolder storage, string id)
    {
        try
        {
            return storage.Read(FileOf(id)) is { } file ? PieceFile.Read(file) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static Dictionary<string, CarPiece> Make(DataFolder storage, string id)
    {
        Dictionary<string, CarPiece> made;
        if (id is "man" or "woman")
            made = MakeBody(id == "woman" ? Human.Woman : Human.Man);
        else
            made = Wardrobe.Make(id);
        try
        {
            storage.Write(FileOf(id), PieceFile.Write(made));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The model of {id} can't be cached: {e.Message}");
        }
        return made;
    }

    static Dictionary<string, CarPiece> MakeBody(Human human)
    {
        var made = new ConcurrentDictionary<string, CarPiece>();
        Parallel.ForEach(BodySculptures.Of(human), one =>
        {
            foreach (var (level, piece) in Sculptor.Make(one.Work, human))
                made[one.Part + level] = piece;
        });
        // Only the two nearest levels of detail have eyes. Farther away, an eye is smaller than a pixel.
        foreach (var level in FigureLevel.All[..2])
        {
            made["LeftEye" + level.Suffix] = HeadSculpture.Eye(human, isLeft: true, isFar: !level.IsFinest);
            made["RightEye" + level.Suffix] = HeadSculpture.Eye(human, isLeft: false, isFar: !level.IsFinest);
        }
        return new(made);
    }
}
