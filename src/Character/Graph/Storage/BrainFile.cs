using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

/// <summary>
/// Stores graphs as text that people can write. Each line contains one item with its ID, and only the values that differ from the defaults.
/// </summary>
/// <remarks>
/// Nodes, events, variables, and built-in values are referred to by name; sounds and templates by the address of their asset. "=" marks a
/// reference, which is evaluated whenever it's read: "=TargetPosition", "=Hiding place", "=12" for an expression, "=31.Position" for a
/// value that edge 31 carried.
/// </remarks>
public static partial class BrainFile
{
    static readonly JsonSerializerOptions plain = new(JsonSerializerOptions.Default)
    {
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };
    static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>The graph's settings: all <c>float</c> and <c>bool</c> fields of a <see cref="Brain"/>.</summary>
    static readonly System.Reflection.FieldInfo[] settings =
    [
        .. typeof(Brain)
            .GetFields()
            .Where(static field => field.FieldType == typeof(bool) || field.FieldType == typeof(float))
            .OrderBy(static field => field.MetadataToken),
    ];

    /// <exception cref="InvalidOperationException">A parameter refers to an object in a scene. Only assets can be stored.</exception>
    public static string Write(Brain brain)
    {
        brain.Complete();
        var text = new StringBuilder("{\n");
        var changed = new JsonObject();
        var fresh = new Brain();
        foreach (var field in settings)
            if (!Equals(field.GetValue(brain), field.GetValue(fresh)))
                changed[field.Name] = field.GetValue(brain) is float number ? number : (bool)field.GetValue(brain)!;
        text.Append($"  \"settings\": {changed.ToJsonString(plain)},\n  \"lastId\": {brain.lastId},\n  \"layers\": [\n");
        AppendLines(text, brain.Layers.Select(WriteLayer));
        text.Append("  ],\n  \"items\": [\n");
        AppendLines(text, new Writer(brain).Items());
        return text.Append("  ]\n}\n").ToString();
    }

    static void AppendLines(StringBuilder text, IEnumerable<JsonObject> lines) =>
        text.AppendJoin(",\n", lines.Select(static line => "    " + line.ToJsonString(plain))).Append('\n');

    static JsonObject WriteLayer(Layer layer)
    {
        var line = new JsonObject { ["name"] = layer.Name };
        if (layer.IsFreezingLayersAbove)
            line["freezesAbove"] = true;
        WriteEnd(line, "entry", layer.Entry, new Layer().Entry);
        WriteEnd(line, "any", layer.Any, new Layer().Any);
        return line;
    }

    /// <summary>Writes a special node of a layer or container: its entry, "any" node, exit, or failure exit.</summary>
    internal static void WriteEnd(JsonObject line, string name, TriggeredNode? end, TriggeredNode fresh)
    {
        if (end is null)
            return;
        var inner = new JsonObject();
        if (end is EntryNode { Init: not 0 and var init })
            inner["init"] = init;
        if (end.Triggers.Length > 0)
            inner["edges"] = Numbers(end.Triggers);
        if (end.EditorPosition != fresh.EditorPosition)
            inner["at"] = new JsonArray(end.EditorPosition.X, end.EditorPosition.Y);
        if (inner.Count > 0)
            line[name] = inner;
    }

    internal static JsonArray Numbers(IEnumerable<int> ids) => new([.. ids.Select(static id => (JsonNode)id)]);
}
