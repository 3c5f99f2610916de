using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

/// <summary>Reads and writes the parameters of an action, expression, or extension by name.</summary>
static class AttachmentText
{
    public static void Write(JsonObject line, object attachment, Brain brain, Names names)
    {
        var kind = AttachmentKind.Of(attachment);
        foreach (var field in kind.Fields)
        {
            var (now, fresh) = (
                Write(field.GetValue(attachment), field.GetValue(kind.Defaults), brain, names),
                Write(field.GetValue(kind.Defaults), field.GetValue(kind.Defaults), brain, names)
            );
            if (!JsonNode.DeepEquals(now, fresh))
                line[field.Name] = now;
        }
    }

    static JsonNode? Write(object? parameter, object? fresh, Brain brain, Names names) =>
        parameter switch
        {
            Value value => ValueText.Write(value, ((Value)fresh!).Type, names),
            Value[] list => new JsonArray([.. list.Select(one => ValueText.Write(one, ValueType.Unknown, names))]),
            VariableReference { ID: not 0 and var id } => names.Reference(id),
            TriggerReference { ID: not 0 and var id } => brain.GetTrigger(id)?.Name ?? (JsonNode)id,
            AIEvent eventType => eventType.ToString(),
            _ => null,
        };

    /// <summary>Sets the parameters that the line contains. All others keep their defaults.</summary>
    public static void Read(JsonObject line, object attachment, Brain brain, Names names)
    {
        var kind = AttachmentKind.Of(attachment);
        foreach (var field in kind.Fields)
        {
            if (!line.TryGetPropertyValue(field.Name, out var node))
                continue;
            try
            {
                field.SetValue(attachment, Read(node, field.GetValue(attachment), brain, names));
            }
            catch (Exception e) when (e is FormatException or ArgumentException or InvalidOperationException or NullReferenceException)
            {
                throw new FormatException($"{field.Name}: {e.Message}", e);
            }
        }
    }

    static object? Read(JsonNode? node, object? fresh, Brain brain, Names names) =>
        fresh switch
        {
            Value before => Fitting(ValueText.Read(node, before.Type, names), before.Type),
            Value[] => ((JsonArray)node!).Select(one => ValueText.Read(one, ValueType.Unknown, names)).ToArray(),
            VariableReference => new VariableReference(node is null ? 0 : names.FindVariable(node.GetValue<string>().TrimStart('='))),
            TriggerReference => new TriggerReference(node is null ? 0 : FindTrigger(node, brain)),
            AIEvent => Enum.Parse<AIEvent>(node!.GetValue<string>()),
            _ => fresh,
        };

    /// <summary>
    /// Rejects a constant of the wrong type. Positions and directions can be given in several ways, so they accept any type.
    /// </summary>
    static Value Fitting(Value value, ValueType expected) =>
        value.ID == 0
        && value.Type != ValueType.Unknown
        && value.Type != expected
        && (expected is ValueType.Float or ValueType.Boolean or ValueType.Speed or ValueType.Team or ValueType.Weapon or ValueType.Text)
            ? throw new FormatException($"a {expected} is needed")
            : value;

    internal static int FindTrigger(JsonNode named, Brain brain)
    {
        if (named.GetValueKind() == System.Text.Json.JsonValueKind.Number)
            return named.GetValue<int>();
        var id = brain.Triggers.FirstOrDefault(one => one.Value.Name == named.GetValue<string>()).Key;
        return id != 0 ? id : throw new FormatException($"there is no signal \"{named}\"");
    }
}
