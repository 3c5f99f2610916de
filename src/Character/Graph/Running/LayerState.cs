namespace ZarnCharacter.Graph;

/// <summary>Where a character is in one layer of its graph.</summary>
public sealed class LayerState
{
    /// <summary>Maximum number of queued events. Layers that are frozen or belong to a dead character keep only the latest ones.</summary>
    const int MaxEvents = 32;

    public int CurrentNode;
    public readonly Dictionary<int, NodeState> ActionStates = [];
    public readonly Dictionary<int, ExtensionState> ExtensionStates = [];

    /// <summary>Nodes in the order in which they were entered.</summary>
    public readonly List<int> ActiveActions = [];

    /// <summary>Extensions in the order in which they started.</summary>
    public readonly List<int> ActiveExtensions = [];

    public bool IsFreezingAboveLayers;

    /// <summary>Whether an action has set <see cref="IsFreezingAboveLayers"/>, which overrides the layer's own setting.</summary>
    public bool HasFreezeValue;

    public bool IsEntry = true;
    public List<EventDesc> CurrentEvents = [];
    public List<EventDesc> FutureEvents = [];
    bool isUpdating;

    public void SetState(int id, in NodeState state)
    {
        if (!ActionStates.ContainsKey(id))
            ActiveActions.Add(id);
        ActionStates[id] = state;
    }

    public NodeState GetActionState(int id) => ActionStates.GetValueOrDefault(id);

    public void RemoveActionState(int id)
    {
        if (ActionStates.Remove(id))
            ActiveActions.Remove(id);
    }

    public void SetState(int id, in ExtensionState state)
    {
        if (!ExtensionStates.ContainsKey(id))
            ActiveExtensions.Add(id);
        ExtensionStates[id] = state;
    }

    public ExtensionState GetExtensionState(int id) => ExtensionStates.GetValueOrDefault(id);

    public void RemoveExtensionState(int id)
    {
        if (ExtensionStates.Remove(id))
            ActiveExtensions.Remove(id);
    }

    /// <summary>Returns to the layer's entry without calling <see cref="ActionNode.Escape"/> for the active nodes.</summary>
    public void ReInit() => (CurrentNode, IsEntry) = (0, true);

    /// <summary>Restores the initial state.</summary>
    /// <param name="keepsEvents">Whether to keep the events that are waiting to be handled.</param>
    public void Reset(bool keepsEvents = false)
    {
        ReInit();
        ActionStates.Clear();
        ExtensionStates.Clear();
        ActiveActions.Clear();
        ActiveExtensions.Clear();
        IsFreezingAboveLayers = false;
        HasFreezeValue = false;
        isUpdating = false;
        FutureEvents.Clear();
        if (!keepsEvents)
            CurrentEvents.Clear();
    }

    public void Add(in EventDesc one)
    {
        var events = isUpdating ? FutureEvents : CurrentEvents;
        if (events.Count == MaxEvents)
            events.RemoveAt(0);
        events.Add(one);
    }

    public void BeginUpdate()
    {
        FutureEvents.Clear();
        isUpdating = true;
    }

    /// <summary>Drops unhandled events, and keeps those that arrived during the update for the next frame.</summary>
    public void EndUpdate()
    {
        CurrentEvents.Clear();
        isUpdating = false;
        (CurrentEvents, FutureEvents) = (FutureEvents, CurrentEvents);
    }
}
