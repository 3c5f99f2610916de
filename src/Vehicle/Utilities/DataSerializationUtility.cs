using System.Text.Json;

namespace Utilities;

/// <summary>Reads one object, stored as JSON, from a text asset or from a file in the data folder.</summary>
public sealed class DataSerializationUtility<T>
    where T : class
{
    static readonly JsonSerializerOptions Options = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    readonly string path;
    readonly bool useResources;
    readonly bool bypassExceptions;

    /// <param name="bypassExceptions">Whether to return null instead of throwing if the data is missing or can't be read.</param>
    public DataSerializationUtility(string path, bool loadFromResources, bool bypassExceptions = false)
    {
        this.path = path;
        useResources = loadFromResources;
        this.bypassExceptions = bypassExceptions;
        CheckValidity();
    }

    public static string ToText(T data) => JsonSerializer.Serialize(data, Options);

    public void CheckValidity()
    {
        if (useResources)
            return;
        var folder = Path.GetDirectoryName(Game.Current.Storage.PathOf(path))!;
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (IOException)
        {
            throw new DirectoryNotFoundException($"The `path` argument of value \"{folder}\" must be a valid directory");
        }
    }

    public T? Load()
    {
        CheckValidity();
        try
        {
            var text = useResources ? Game.Current.Assets.Load<string>(path) : Game.Current.Storage.ReadText(path);
            if (text is null)
                throw new ArgumentException($"The file ({path}) doesn't exist");
            return JsonSerializer.Deserialize<T>(text, Options);
        }
        catch (Exception e) when (bypassExceptions && e is ArgumentException or JsonException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
