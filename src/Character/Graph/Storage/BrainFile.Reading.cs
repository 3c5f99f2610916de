using System.Text.Json;
using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

public static partial class BrainFile
{
    /// <summary>Properties of an item itself. All others are parameters of its class.</summary>
    internal static readonly HashSet<string> ItemProperties =
    [
        "id",
        "action",
        "container",
        "expression",
        "extension",
        "comment",
        "name",
        "layer",
        "inside",
        "at",
        "hasLimitedTime",
        "timeLimit",
        "success",
        "failure",
        "timeOut",
        "edges",
        "extensions",
        "entry",
        "any",
        "exit",
        "fail",
    ];

    internal static EntryNode FreshEntry => new() { EditorPosition = new(0f, 200f) };
    internal static TriggeredNode FreshAny => new() { EditorPosition = new(0f, 100f) };
    internal static TriggeredNode FreshExit => new();
    internal static TriggeredNode FreshFail => new() { EditorPosition = new(0f, -100f) };

    /// <summary>
    /// Reads a graph. Logs errors, and skips what it can't read. Items of an unknown class are kept as they are, so saving doesn't lose
    /// them.
    /// </summary>
    /// <param name="name">Name of the file, for the log.</param>
    /// <exception cref="JsonException">The text isn't valid, or doesn't contain a graph.</exception>
    public static Brain Read(string text, string name)
    {
        var root =
            JsonNode.Parse(text, documentOptions: lenient) as JsonObject ?? throw new JsonException($"{name} doesn't contain a graph.");
        return new Reader(name).Read(root);
    }

    internal static void ReadSettings(Brain brain, JsonObject? line, Action<string> reportError)
    {
        foreach (var (key, value) in line ?? [])
            if (settings.FirstOrDefault(field => field.Name == key) is not { } field)
                reportError($"there is no setting \"{key}\"");
            else if (field.FieldType == typeof(bool) && value?.GetValueKind() is JsonValueKind.True or JsonValueKind.False)
                field.SetValue(brain, value!.GetValue<bool>());
            else if (field.FieldType == typeof(float) && value?.GetValueKind() == JsonValueKind.Number)
                field.SetValue(brain, value!.GetValue<float>());
            else
                reportError($"the setting \"{key}\" can't be {value?.ToJsonString() ?? "null"}");
    }
}
