namespace ZarnCharacter.Graph;

/// <remarks>Removes items, together with all references to them.</remarks>
public sealed partial class Brain
{
    /// <summary>Removes an action node with its contents and all edges that leave it.</summary>
    public void RemoveAction(int id)
    {
        foreach (var inner in KeysOf(Expressions, id))
            RemoveExpression(inner);
        foreach (var inner in KeysOf(Comments, id))
            RemoveComment(inner);
        foreach (var inner in KeysOf(Actions, id))
            RemoveAction(inner);
        if (GetAction(id) is { } node)
        {
            foreach (var edge in EdgesOf(node).Reverse().ToArray())
                RemoveNodeTrigger(edge);
            foreach (var extension in node.Extensions.Reverse().ToArray())
                RemoveExtension(extension);
            Actions.Remove(id);
        }
        ClearValue(id);
        foreach (var layer in Layers)
            layer.RemoveAction(id);
    }

    static int[] KeysOf<T>(Dictionary<int, T> items, int parent)
        where T : LayerNode => parent <= 0 ? [] : [.. items.Where(one => one.Value.Parent == parent).Select(static one => one.Key)];

    static IEnumerable<int> EdgesOf(ActionNode node) =>
        [
            .. node.Triggers,
            node.SuccessTrigger,
            node.FailureTrigger,
            node.TimeOutTrigger,
            node.Entry?.Init ?? 0,
            .. node.Entry?.Triggers ?? [],
            .. node.Any?.Triggers ?? [],
            .. node.Exit?.Triggers ?? [],
            .. node.Fail?.Triggers ?? [],
        ];

    public void RemoveExpression(int id)
    {
        Expressions.Remove(id);
        ClearValue(id);
        foreach (var layer in Layers)
            layer.RemoveExpression(id);
    }

    public void RemoveComment(int id)
    {
        Comments.Remove(id);
        ClearValue(id);
        foreach (var layer in Layers)
            layer.RemoveComment(id);
    }

    public void RemoveExtension(int id)
    {
        Extensions.Remove(id);
        ClearValue(id);
    }

    public void RemoveVariable(int id)
    {
        Variables.Remove(id);
        ClearValue(id);
    }

    public void RemoveTrigger(int id)
    {
        Triggers.Remove(id);
        ClearValue(id);
    }

    public void RemoveNodeTrigger(int id)
    {
        GetNodeTrigger(id)?.ClearValues(this);
        NodeTriggers.Remove(id);
        ClearValue(id);
    }

    /// <summary>Removes all references to an item.</summary>
    public void ClearValue(int id)
    {
        if (id <= 0)
            return;
        foreach (var layer in Layers)
        {
            layer.Entry.ClearValue(id);
            layer.Any.ClearValue(id);
        }
        foreach (var node in Actions.Values)
            node.ClearValue(id);
        foreach (var node in Expressions.Values)
            node.ClearValue(id);
        foreach (var node in Extensions.Values)
            node.ClearValue(id);
        foreach (var edge in NodeTriggers.Values)
            edge.ClearValue(id);
        foreach (var variable in Variables.Values)
            variable.Value = LayerNode.Clear(variable.Value, id);
    }

    /// <summary>Removes items that nothing refers to anymore. Returns true if there were any.</summary>
    public bool CollectGarbage()
    {
        var before = Actions.Count + Expressions.Count + Extensions.Count + NodeTriggers.Count;
        foreach (var id in Actions.Keys.Where(id => !IsActionPlaced(id)).ToArray())
            RemoveAction(id);
        foreach (var id in Expressions.Keys.Where(id => !IsExpressionPlaced(id)).ToArray())
            RemoveExpression(id);
        foreach (var id in Extensions.Keys.Where(id => !IsExtensionPlaced(id, checkActionsUsed: false)).ToArray())
            RemoveExtension(id);
        foreach (var id in NodeTriggers.Keys.Where(id => !IsNodeTriggerPlaced(id, checkActionsUsed: false)).ToArray())
            RemoveNodeTrigger(id);
        return before != Actions.Count + Expressions.Count + Extensions.Count + NodeTriggers.Count;
    }

    /// <summary>Call this after changing expressions or edges.</summary>
    public void RebuildSaveDatabase()
    {
        foreach (var layer in Layers)
            layer.RebuildSaveDatabase(this);
    }

    /// <summary>Collects the edge variables that an expression reads, directly or through other expressions.</summary>
    internal void CollectParameters(LayerNode node, HashSet<int> found, HashSet<int> seen)
    {
        if (node.Kind is not { } kind)
            return;
        foreach (var value in kind.ValuesOf(node.Attachment!))
            CollectParameters(value, found, seen);
    }

    void CollectParameters(in Value value, HashSet<int> found, HashSet<int> seen)
    {
        foreach (var element in value.Elements)
            CollectParameters(element, found, seen);
        if (value.ID <= 0 || !seen.Add(value.ID))
            return;
        if (GetVariable(value.ID) is { Class: VariableClass.Parameter })
            found.Add(value.ID);
        else if (GetExpression(value.ID) is { } inner)
            CollectParameters(inner, found, seen);
    }
}
