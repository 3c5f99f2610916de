using System.Text.Json;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Parses records that the service has stored as JSON.</summary>
static class StoredRecord
{
    /// <summary>
    /// Skips damaged values, and returns null if nothing is left. One lost byte costs a record at most: otherwise, it would keep the player
    /// from signing in.
    /// </summary>
    public static T? Read<T>(string json)
    {
        try
        {
            return JsonPlugin.FromAnswer<T>(json);
        }
        catch (JsonException e)
        {
            Log.Warning($"A stored {typeof(T).Name} is damaged, and ignored: {e.Message}");
            return default;
        }
    }
}
