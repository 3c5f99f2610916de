/*
 * Turns a graph in memory into one JSON object per item, ordered by ID. Items goes through the
 * brain's collections and picks a Write overload by the type of each item. Actions, expressions,
 * extensions and comments share the general overload, which fills in the common properties before
 * the specific ones are added. Optional properties are left out at their default, so a missing
 * property stands for that default.
 */
using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

/// <summary>Writes the lines for the items of a graph.</summary>
sealed class Writer(Brain brain)
{
    readonly Names names = new(brain);

    /// <summary>
    /// Evaluated lazily: each enumeration builds new objects, and an item that can't be written
    /// throws while the caller enumerates, not at the call. Sorting needs all lines first, so such
    /// an exception comes before the first line is returned.
    /// </summary>
    public IEnumerable<JsonObject> Items() =>
        new[]
        {
            brain.Actions.Select(one => (one.Key, Line: Write(one.Key, one.Value))),
            brain.Expressions.Select(one => (one.Key, Line: Write(one.Key, "expression", one.Value, LayerOf(one.Key, l => l.Expressions)))),
            brain.Extensions.Select(one => (one.Key, Line: Write(one.Key, "extension", one.Value, null))),
            brain.Comments.Select(one => (one.Key, Line: Write(one.Key, one.Value))),
            brain.Variables.Select(one => (one.Key, Line: Write(one.Key, one.Value))),
            brain.Triggers.Select(one => (one.Key, Line: Write(one.Key, one.Value))),
            brain.NodeTriggers.Select(one => (one.Key, Line: Write(one.Key, one.Value))),
        }
            .SelectMany(static lines => lines)
            .OrderBy(static one => one.Key)
            .Select(static one => one.Line);

    /// <summary>
    /// Layers hold arrays of IDs, so this searches them in order, and the first match wins. An item
    /// in no layer gives null, which leaves out the property.
    /// </summary>
    string? LayerOf(int id, Func<Layer, int[]> list) => brain.Layers.FirstOrDefault(layer => list(layer).Contains(id))?.Name;

    /// <summary>Writes the properties that all nodes have, and the parameters of the attached action, expression, or extension.</summary>
    JsonObject Write(int id, string what, LayerNode node, string? layer)
    {
        // The name comes from the known kind, else from the same property of the kept JSON, so
        // that an unknown kind doesn't lose its name. Without either, it is empty.
        var line = new JsonObject { ["id"] = id, [what] = node.Kind?.Name ?? node.Unknown?[what]?.GetValue<string>() ?? "" };
        if (layer is not null)
            line["layer"] = layer;
        if (node.Parent != 0)
            line["inside"] = names.Node(node.Parent);
        // An attachment supplies the parameters. Without one, the kept JSON is copied, except for
        // the names in ItemProperties. Its values are cloned because a JsonNode can have only one
        // parent.
        if (node.Attachment is { } attachment)
        {
            try
            {
                AttachmentText.Write(line, attachment, brain, names);
            }
            catch (InvalidOperationException e)
            {
                // Says which item failed, because the caller enumerates the whole graph and can't
                // tell from the inner message alone.
                throw new InvalidOperationException($"Item {id}, {node.Kind!.Name}: {e.Message}.", e);
            }
        }
        else if (node.Unknown is { } kept)
            foreach (var (name, value) in kept)
                if (!BrainFile.ItemProperties.Contains(name))
                    line[name] = value?.DeepClone();
        if (node.EditorPosition != default)
            line["at"] = new JsonArray(node.EditorPosition.X, node.EditorPosition.Y);
        return line;
    }

    JsonObject Write(int id, ActionNode node)
    {
        // An unknown action has no Action either, but its kept JSON prevents it from being written
        // as a container.
        var isContainer = node.Action is null && node.Unknown is null;
        var line = Write(id, isContainer ? "container" : "action", node, LayerOf(id, static layer => layer.Actions));
        // Replaces what the general overload stored under this key. The name of an action is
        // written only if it differs from the name of its kind.
        if (isContainer)
            line["container"] = node.Name;
        else if (node.Name != line["action"]!.GetValue<string>())
            line["name"] = node.Name;
        if (node.HasLimitedTime)
            line["hasLimitedTime"] = true;
        // Only a constant 1 is left out: a constant 2.5 is written, and so is a reference, even if
        // its own Float is 1.
        if (node.TimeLimit.ID != 0 || node.TimeLimit.Float != 1f)
            line["timeLimit"] = ValueText.Write(node.TimeLimit, ValueType.Float, names);
        // 0 means no trigger. Other IDs stay numbers here, while parents and edge targets are
        // written through names.
        if (node.SuccessTrigger != 0)
            line["success"] = node.SuccessTrigger;
        if (node.FailureTrigger != 0)
            line["failure"] = node.FailureTrigger;
        if (node.TimeOutTrigger != 0)
            line["timeOut"] = node.TimeOutTrigger;
        if (node.Triggers.Length > 0)
            line["edges"] = BrainFile.Numbers(node.Triggers);
        if (node.Extensions.Length > 0)
            line["extensions"] = BrainFile.Numbers(node.Extensions);
        BrainFile.WriteEnd(line, "entry", node.Entry, BrainFile.FreshEntry);
        BrainFile.WriteEnd(line, "any", node.Any, BrainFile.FreshAny);
        BrainFile.WriteEnd(line, "exit", node.Exit, BrainFile.FreshExit);
        BrainFile.WriteEnd(line, "fail", node.Fail, BrainFile.FreshFail);
        return line;
    }

    JsonObject Write(int id, CommentNode node)
    {
        var line = Write(id, "comment", node, LayerOf(id, static layer => layer.Comments));
        line["comment"] = node.Text;
        return line;
    }

    JsonObject Write(int id, Variable variable)
    {
        var isParameter = variable.Class == VariableClass.Parameter;
        var line = new JsonObject
        {
            ["id"] = id,
            [isParameter ? "parameter" : "variable"] = variable.Name,
            ["type"] = variable.Value.Type.ToString(),
        };
        if (variable.Class == VariableClass.Visible)
            line["visible"] = true;
        var value = ValueText.Write(variable.Value, variable.Value.Type, names);
        // Compares the JSON instead of the values, because Value.Equals would take a Float of
        // 0.0005 for 0, and the number would be lost.
        if (!JsonNode.DeepEquals(value, ValueText.Write(Value.Empty(variable.Value.Type), variable.Value.Type, names)))
            line["value"] = value;
        return line;
    }

    static JsonObject Write(int id, Trigger trigger)
    {
        var line = new JsonObject { ["id"] = id, ["signal"] = trigger.Name };
        // Names become keys of the object, so they must be unique within a trigger.
        if (trigger.Values.Length > 0)
            line["carries"] = new JsonObject(
                trigger.Values.Select(static one => KeyValuePair.Create<string, JsonNode?>(one.Name, one.Type.ToString()))
            );
        return line;
    }

    JsonObject Write(int id, NodeTrigger edge)
    {
        var line = new JsonObject { ["id"] = id, ["edge"] = edge.Name };
        // The type decides which condition is written, and at most one is. A custom trigger
        // appears by name, or as its numeric ID if GetTrigger finds none.
        if (edge.Type == NodeTriggerType.Event)
            line["on"] = edge.Event.ToString();
        else if (edge.Type == NodeTriggerType.Custom)
            line["onSignal"] = brain.GetTrigger(edge.ID)?.Name ?? (JsonNode)edge.ID;
        else if (edge.Type == NodeTriggerType.Expression)
            line[edge.ExpressionValue ? "when" : "whenNot"] = ValueText.Write(edge.Expression, ValueType.Unknown, names);
        if (edge.Target != 0)
            line["to"] = names.Node(edge.Target);
        if (edge.Owner != 0)
            line["owner"] = edge.Owner;
        if (edge.Values.Length > 0)
            line["brings"] = BrainFile.Numbers(edge.Values);
        return line;
    }
}
