namespace ZarnCharacter.Graph;

/// <summary>A node that a layer can be in: an action, or a container of others.</summary>
public sealed partial class ActionNode : TriggeredNode
{
    public string Name = "";
    public bool HasLimitedTime;

    /// <summary>Seconds.</summary>
    public Value TimeLimit = new(1f);
    public int TimeOutTrigger,
        SuccessTrigger,
        FailureTrigger;
    public int[] Extensions = [];

    /// <summary>The inner ends of a container.</summary>
    public EntryNode? Entry;
    public TriggeredNode? Any,
        Exit,
        Fail;

    /// <summary>1 when it has just run; whoever shows the graph lets it fade.</summary>
    public float EditorDebugValue;

    public BaseAction? Action => Attachment as BaseAction;

    public bool IsImmediate() => Action is { IsImmediate: true };

    public void Enter(State state, int layer, int id)
    {
        var values = new ActionState();
        Action?.Enter(state, layer, ref values);
        state.Layers[layer].SetState(id, new NodeState { Values = values });
        foreach (var extension in Extensions)
            state.Brain!.GetExtension(extension)?.Begin(state, layer, extension);
    }

    public AIResult Update(State state, int layer, int id, ref NodeState node)
    {
        var result = Action is { } action && !node.IsHolding ? action.Update(state, layer, ref node.Values) : AIResult.Nothing;
        foreach (var extension in Extensions)
            state.Brain!.GetExtension(extension)?.Update(state, layer, extension);
        return result;
    }

    public void Escape(State state, int layer, int id)
    {
        var values = state.Layers[layer].GetActionState(id).Values;
        Action?.Exit(state, layer, ref values);
        // The graph may have been exchanged under him, so the node ends its extensions by the one that it belongs to.
        foreach (var extension in Extensions)
            state.Brain!.GetExtension(extension)?.End(state, layer, extension);
        state.Layers[layer].RemoveActionState(id);
    }
}
