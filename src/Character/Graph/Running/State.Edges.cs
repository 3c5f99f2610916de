namespace ZarnCharacter.Graph;

/// <remarks>Which edge is taken, and where it leads.</remarks>
public sealed partial class State
{
    /// <summary>Takes the first edge whose condition is met. Returns false if there is none.</summary>
    bool TakeEdge(int index, ActionNode? container, int[] edges, bool usesExpressions = true)
    {
        foreach (var id in edges)
        {
            if (Brain!.GetNodeTrigger(id) is not { Target: not 0 } edge)
                continue;
            var isDue = edge.Type switch
            {
                NodeTriggerType.Event => TakeEvent(index, edge, edge.Event, 0),
                // An edge whose custom trigger was removed is never taken.
                NodeTriggerType.Custom => edge.ID != 0 && TakeEvent(index, edge, AIEvent.Trigger, edge.ID),
                NodeTriggerType.Expression => usesExpressions && Dereference(edge.Expression).Bool == edge.ExpressionValue,
                _ => false,
            };
            if (!isDue)
                continue;
            Trigger(index, container, edge);
            return true;
        }
        return false;
    }

    /// <summary>Consumes the first matching event and stores its values. Returns false if there is none.</summary>
    bool TakeEvent(int index, NodeTrigger edge, AIEvent type, int trigger)
    {
        var events = Layers[index].CurrentEvents;
        for (var i = 0; i < events.Count; i++)
        {
            var one = events[i];
            if (
                one.Type != type
                || trigger != 0 && one.ID != trigger && !(one.ID == 0 && Brain!.GetTrigger(trigger) is { } known && known.Name == one.Name)
            )
                continue;
            events.RemoveAt(i);
            for (var k = 0; k < Math.Min(edge.Values.Length, 4); k++)
                Values[edge.Values[k]] = one[k];
            return true;
        }
        return false;
    }

    bool TakeResult(int index, ActionNode source, int id, Value[]? values)
    {
        if (Brain!.GetNodeTrigger(id) is not { } edge)
            return false;
        for (var i = 0; i < Math.Min(values?.Length ?? 0, edge.Values.Length); i++)
            Values[edge.Values[i]] = Dereference(values![i]);
        return Trigger(index, Brain.GetAction(source.Parent), edge);
    }

    public bool Trigger(int layer, int source, int id) =>
        Brain?.GetAction(source) is { } node && Trigger(layer, Brain.GetAction(node.Parent), Brain.GetNodeTrigger(id));

    public bool Trigger(int layer, int id) => Trigger(layer, Brain?.GetNodeTrigger(id));

    public bool Trigger(int layer, NodeTrigger? edge) =>
        Trigger(layer, Brain?.GetAction(Brain.GetAction(GetCurrentNode(layer))?.Parent ?? 0), edge);

    /// <summary>Takes an edge. If it leads to an end of its container, continues with the container's success or failure edge.</summary>
    bool Trigger(int layer, ActionNode? container, NodeTrigger? edge)
    {
        while (edge is { Target: not 0 })
        {
            foreach (var save in edge.Saves)
                EvaluateSave(save);
            edge.EditorDebugValue = 1f;
            if (edge.Target > 0)
            {
                Go(layer, edge.Target);
                return true;
            }
            if (container is null || edge.Target is not (ExitID or FailID))
                return false;
            edge = Brain!.GetNodeTrigger(edge.Target == ExitID ? container.SuccessTrigger : container.FailureTrigger);
            container = Brain.GetAction(container.Parent);
        }
        return false;
    }

    /// <summary>Enters a node. Leaves the current one first, unless it is the container of the new node.</summary>
    public void Go(int layer, int id)
    {
        var state = Layers[layer];
        // Leaving a node can move the layer again. Then the last destination counts.
        if (isAlreadyMovingToANode)
        {
            state.CurrentNode = id;
            return;
        }
        EvaluateGlobalSaves(layer);
        var old = state.CurrentNode;
        state.CurrentNode = id;
        state.IsEntry &= id == 0;
        if (old > 0 && Brain!.GetAction(id)?.Parent != old && Brain.GetAction(old) is { } left)
        {
            isAlreadyMovingToANode = true;
            try
            {
                left.Escape(this, layer, old);
            }
            finally
            {
                isAlreadyMovingToANode = false;
            }
        }
        Brain!.GetAction(state.CurrentNode)?.Enter(this, layer, state.CurrentNode);
    }

    public void EvaluateGlobalSaves(int layer)
    {
        foreach (var save in Brain!.Layers[layer].GlobalSaves)
            EvaluateSave(save);
    }

    public void EvaluateSave(int id) => Brain?.GetExpression(id)?.Evaluate(id, this);
}
