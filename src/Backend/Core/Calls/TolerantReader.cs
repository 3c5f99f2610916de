using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Nimbo;

/// <summary>
/// Parses JSON leniently, skipping values that don't match their type. It's slow, so it runs only after the normal parser has failed.
/// </summary>
sealed class TolerantReader(JsonSerializerOptions options)
{
    public bool TryRead(JsonElement json, Type type, out object? value)
    {
        try
        {
            value = json.Deserialize(type, options);
            return true;
        }
        catch (JsonException) { }

        var info = options.GetTypeInfo(type);
        value = (info.Kind, json.ValueKind) switch
        {
            (JsonTypeInfoKind.Object, JsonValueKind.Object) => ReadObject(json, info),
            (JsonTypeInfoKind.Dictionary, JsonValueKind.Object) => ReadMap(json, info),
            (JsonTypeInfoKind.Enumerable, JsonValueKind.Array) => ReadList(json, info),
            _ => null,
        };
        if (value is null)
            Log.Warning($"A value in a response isn't a {type.Name}; it's ignored.");
        return value is not null;
    }

    object? ReadObject(JsonElement json, JsonTypeInfo info)
    {
        if (info.CreateObject?.Invoke() is not { } made)
            return null;
        foreach (var key in json.EnumerateObject())
        foreach (var property in info.Properties)
            if (property.Name == key.Name && property.Set is { } set && TryRead(key.Value, property.PropertyType, out var value))
                set(made, value);
        return made;
    }

    IDictionary? ReadMap(JsonElement json, JsonTypeInfo info)
    {
        if (info.CreateObject?.Invoke() is not IDictionary made)
            return null;
        foreach (var key in json.EnumerateObject())
            if (TryRead(key.Value, info.ElementType!, out var value))
                made[key.Name] = value;
        return made;
    }

    IList? ReadList(JsonElement json, JsonTypeInfo info)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(info.ElementType!))!;
        foreach (var element in json.EnumerateArray())
            if (TryRead(element, info.ElementType!, out var value))
                list.Add(value);
        if (!info.Type.IsArray)
            return list;
        var array = Array.CreateInstance(info.ElementType!, list.Count);
        list.CopyTo(array, 0);
        return array;
    }
}
