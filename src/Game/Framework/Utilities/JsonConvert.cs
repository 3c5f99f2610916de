namespace ZarnStudios;

/// <summary>A placeholder that writes nothing and reads nothing. For real JSON use System.Text.Json.</summary>
public class JsonConvert
{
    public static string SerializeObject(object? value) => "";

    public static T DeserializeObject<T>(string value)
        where T : new() => new();
}
