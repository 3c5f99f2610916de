using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

/// <summary>Translates between the IDs of nodes and variables and their names in a file.</summary>
sealed class Names
{
    readonly Brain brain;
    readonly Dictionary<string, int> nodes = [];
    readonly Dictionary<string, int> variables = [];
    readonly Dictionary<int, string> ofVariable = [];
    readonly Dictionary<int, string> ofNode = [];

    public Names(Brain brain)
    {
        this.brain = brain;
        foreach (var group in brain.Actions.GroupBy(static one => one.Value.Name).Where(static group => group.Count() == 1))
            if (group.Key is not ("" or "exit" or "fail") && !int.TryParse(group.Key, out _))
                (nodes[group.Key], ofNode[group.First().Key]) = (group.First().Key, group.Key);
        foreach (var (id, variable) in brain.Variables)
            if (
                variable.Class != VariableClass.Parameter
                && variable.Name != ""
                && !int.TryParse(variable.Name, out _)
                && !variable.Name.Contains('.')
                && !Enum.TryParse<BuiltinValue>(variable.Name, out _)
                && variables.TryAdd(variable.Name, id)
            )
                ofVariable[id] = variable.Name;
        foreach (var (edge, trigger) in brain.NodeTriggers)
        foreach (var id in trigger.Values)
            if (brain.GetVariable(id) is { } carried && trigger.Values.Count(one => brain.GetVariable(one)?.Name == carried.Name) == 1)
                ofVariable[id] = $"{edge.ToString(CultureInfo.InvariantCulture)}.{carried.Name}";
    }

    public string Reference(int id) =>
        "=" + (id < 0 ? ((BuiltinValue)(-id)).ToString() : ofVariable.GetValueOrDefault(id) ?? id.ToString(CultureInfo.InvariantCulture));

    /// <summary>Returns the node's name if it is unique, otherwise its ID.</summary>
    public JsonNode Node(int id) =>
        id switch
        {
            State.ExitID => "exit",
            State.FailID => "fail",
            _ => ofNode.TryGetValue(id, out var name) ? name : id,
        };

    public int FindNode(JsonNode? named) =>
        named?.GetValueKind() switch
        {
            null => 0,
            System.Text.Json.JsonValueKind.Number => named.GetValue<int>(),
            _ => named.GetValue<string>() switch
            {
                "exit" => State.ExitID,
                "fail" => State.FailID,
                var name => nodes.TryGetValue(name, out var id) ? id : throw new FormatException($"there is no single node \"{name}\""),
            },
        };

    public int FindVariable(string name)
    {
        if (int.TryParse(name, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
            return number;
        if (Enum.TryParse<BuiltinValue>(name, out var fact))
            return -(int)fact;
        if (variables.TryGetValue(name, out var id))
            return id;
        var dot = name.IndexOf('.');
        if (dot > 0 && int.TryParse(name[..dot], out var edge) && brain.GetNodeTrigger(edge) is { } trigger)
            foreach (var one in trigger.Values)
                if (brain.GetVariable(one)?.Name == name[(dot + 1)..])
                    return one;
        throw new FormatException($"there is nothing named \"{name}\"");
    }
}
