using System.Text.Json;
using System.Text.Json.Serialization;

namespace Nimbo;

/// <summary>What one player sends to another.</summary>
public sealed class ProfileNotificationTemplate
{
    public string Title = "";
    public string Message = "";
    public RewardObject? RewardObject;

    /// <summary>Travels with the fields of its own class.</summary>
    [JsonConverter(typeof(OwnClassConverter))]
    public NimboNotificationCustomData? CustomData;
    public string RawCustomData = "";

    /// <summary>Before it is sent.</summary>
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
