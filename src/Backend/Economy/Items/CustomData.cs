using System.Reflection;
using System.Text.Json;

namespace Nimbo;

/// <summary>Reads custom data written by designers, compressed or plain, and lists its fields.</summary>
public static class CustomData
{
    static Dictionary<string, Type> classes = [];
    static int searchedAssemblies;

    /// <summary>Returns null if the text is empty or isn't valid JSON of this type.</summary>
    public static T? Read<T>(string? text)
        where T : class => (T?)Read(text, typeof(T));

    /// <summary>
    /// Checks that the text looks like JSON before parsing it, because thousands of parsing exceptions would stall the frame.
    /// </summary>
    public static object? Read(string? text, Type type)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        try
        {
            if (Compressor.LooksCompressed(text))
                text = Compressor.Decompress(text);
            return JsonPlugin.IsValidJson(text) ? JsonPlugin.FromJson(text, type) : null;
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidDataException)
        {
            Log.Warning($"Custom data isn't a {type.Name}; it's ignored.");
            return null;
        }
    }

    /// <summary>Finds a custom-data class by name, in the backend client or in the game. Returns null if there is none.</summary>
    public static Type? ClassOf(string name)
    {
        var assemblies = AppDomain.CurrentDomain.GetAssemblies();
        if (assemblies.Length != searchedAssemblies)
        {
            classes = assemblies
                .Where(RefersToLayer)
                .SelectMany(assembly => assembly.GetTypes())
                .Where(type => typeof(NimboBaseCustomData).IsAssignableFrom(type))
                .GroupBy(type => type.Name)
                .ToDictionary(group => group.Key, group => group.First());
            searchedAssemblies = assemblies.Length;
        }
        return classes.GetValueOrDefault(name);
    }

    /// <summary>Returns the public fields, including inherited ones, except those of <paramref name="without"/>.</summary>
    public static Dictionary<string, object?> ToDictionary(object record, Type? without = null) =>
        record
            .GetType()
            .GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(field => without is null || without.GetField(field.Name) is null)
            .ToDictionary(field => field.Name, field => field.GetValue(record));

    static bool RefersToLayer(Assembly assembly)
    {
        var layer = typeof(CustomData).Assembly;
        return assembly == layer || assembly.GetReferencedAssemblies().Any(name => name.Name == layer.GetName().Name);
    }
}
