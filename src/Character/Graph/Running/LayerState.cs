namespace ZarnCharacter.Graph;

/// <summary>Where one character is in one layer of its graph.</summary>
public sealed class LayerState
{
    /// <summary>Who is frozen or dead hears on, but only of what came last.</summary>
    const int MostEvents = 32;

    public int CurrentNode;
    public readonly Dictionary<int, NodeState> ActionStates = [];
    public readonly Dictionary<int, ExtensionState> ExtensionStates = [];

    /// <summary>In the order in which they were entered.</summary>
    public readonly List<int> ActiveActions = [],
        ActiveExtensions = [];
    public bool IsFreezingAboveLayers;

    /// <summary>An action has decided about <see cref="IsFreezingAboveLayers"/>.</summary>
    public bool HasFreezeValue;
    public bool IsEntry = true;
    public List<EventDesc> CurrentEvents = [],
        FutureEvents = [];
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

    /// <summary>Back to its entry, without leaving anything.</summary>
    public void ReInit() => (CurrentNode, IsEntry) = (0, true);

    /// <summary>As if it had never run.</summary>
    /// <param name="keepsEvents">What has just come is still to be seen.</param>
    public void Reset(bool keepsEvents = false)
    {
        ReInit();
        ActionStates.Clear();
        ExtensionStates.Clear();
        ActiveActions.Clear();
        ActiveExtensions.Clear();
        (IsFreezingAboveLayers, HasFreezeValue, isUpdating) = (false, false, false);
        FutureEvents.Clear();
        if (!keepsEvents)
            CurrentEvents.Clear();
    }

    public void Add(in EventDesc one)
    {
        var events = isUpdating ? FutureEvents : CurrentEvents;
        if (events.Count == MostEvents)
            events.RemoveAt(0);
        events.Add(one);
    }

    public void BeginUpdate()
    {
        FutureEvents.Clear();
        isUpdating = true;
    }

    /// <summary>What came meanwhile is for the next frame; what nobody wanted is forgotten.</summary>
    public void EndUpdate()
    {
        CurrentEvents.Clear();
        isUpdating = false;
        (CurrentEvents, FutureEvents) = (FutureEvents, CurrentEvents);
    }
}
