using System.Text.Json;
using System.Text.Json.Serialization;

namespace Nimbo;

/// <summary>A message from one player to another.</summary>
public sealed class ProfileNotificationTemplate
{
    public string Title = "";
    public string Message = "";
    public RewardObject? RewardObject;

    /// <summary>Serialized with all fields of its actual class.</summary>
    [JsonConverter(typeof(OwnClassConverter))]
    public NimboNotificationCustomData? CustomData;

    public string RawCustomData = "";

    /// <summary>Compresses the custom data. Call this before sending.</summary>
    public void PrepareCustomData()
    {
        if (CustomData is not null)
            RawCustomData = JsonPlugin.ToJsonCompress(CustomData);
    }

    sealed class OwnClassConverter : JsonConverter<NimboNotificationCustomData>
    {
        public override NimboNotificationCustomData? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<NimboNotificationCustomData>(ref reader, options);

        public override void Write(Utf8JsonWriter writer, NimboNotificationCustomData value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, value.GetType(), options);
    }
}
