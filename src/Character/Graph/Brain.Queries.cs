namespace ZarnCharacter.Graph;

/// <remarks>Queries for code that builds or shows a graph.</remarks>
public sealed partial class Brain
{
    public bool IsActionPlaced(int id) => Layers.Any(layer => layer.ContainsAction(id));

    public bool IsExpressionPlaced(int id) => Layers.Any(layer => layer.ContainsExpression(id));

    IEnumerable<ActionNode> ActionsThatCount(bool checkActionsUsed) =>
        checkActionsUsed ? Actions.Where(one => IsActionPlaced(one.Key)).Select(static one => one.Value) : Actions.Values;

    public bool IsExtensionPlaced(int id, bool checkActionsUsed) =>
        ActionsThatCount(checkActionsUsed).Any(node => node.ContainsExtension(id));

    public bool IsNodeTriggerPlaced(int id, bool checkActionsUsed) =>
        Layers.Any(layer => layer.Entry.ContainsTrigger(id) || layer.Any.ContainsTrigger(id))
        || ActionsThatCount(checkActionsUsed).Any(node => node.ContainsTrigger(id));

    public bool IsUsingVariable(int id) =>
        Actions.Values.Any(node => node.IsUsingVariable(id))
        || Expressions.Values.Any(node => node.IsUsingVariable(id))
        || Extensions.Values.Any(node => node.IsUsingVariable(id))
        || NodeTriggers.Values.Any(edge => edge.IsUsingVariable(id));

    /// <summary>Whether any edge waits for this custom trigger.</summary>
    public bool IsUsingTrigger(int id) => NodeTriggers.Values.Any(edge => edge.Type == NodeTriggerType.Custom && edge.ID == id);

    public string GetText(int id) =>
        id < 0 && Enum.IsDefined((BuiltinValue)(-id))
            ? ((BuiltinValue)(-id)).ToString()
            : GetVariable(id)?.Name ?? GetExpression(id)?.Expression?.GetText(this) ?? "None";

    public ValueType GetValueType(Value value)
    {
        if (value.IsConstant)
            return value.Type;
        return value.ID < 0
            ? State.GetBuiltinValueType((BuiltinValue)(-value.ID))
            : GetExpression(value.ID)?.Expression?.GetReturnType(this) ?? GetVariable(value.ID)?.Value.Type ?? ValueType.Unknown;
    }

    /// <summary>Returns the entry of a container, or the layer's if the container is 0.</summary>
    public EntryNode? GetEntry(int layer, int container) => container == 0 ? GetLayer(layer)?.Entry : GetAction(container)?.Entry;

    public TriggeredNode? GetAny(int layer, int container) => container == 0 ? GetLayer(layer)?.Any : GetAction(container)?.Any;

    public TriggeredNode? GetExit(int container) => GetAction(container)?.Exit;

    public TriggeredNode? GetFail(int container) => GetAction(container)?.Fail;
}
