namespace ZarnCharacter.Graph.Actions;

/// <summary>Sends an event with up to four values.</summary>
public abstract class SendingAction : BaseAction
{
    public Value Value0;
    public Value Value1;
    public Value Value2;
    public Value Value3;

    /// <summary>Creates the event with the current values.</summary>
    protected EventDesc Make(State state, AIEvent type, int id = 0, string? name = null) =>
        new()
        {
            Type = type,
            ID = id,
            Name = name,
            Value0 = state.Dereference(Value0),
            Value1 = state.Dereference(Value1),
            Value2 = state.Dereference(Value2),
            Value3 = state.Dereference(Value3),
        };

    /// <summary>Sends an event to one or several characters. Returns false if no receiver is controlled by a graph.</summary>
    protected static bool SendTo(State state, in Value target, in EventDesc sent)
    {
        var known = state.Dereference(target);
        var isAnyTold = Send(known.SceneObject, sent);
        foreach (var one in known.Elements)
            isAnyTold |= Send(one.SceneObject, sent);
        return isAnyTold;
    }

    static bool Send(SceneObject? thing, in EventDesc sent)
    {
        if (AIController.Get(thing) is not { } other)
            return false;
        other.State.Feed(sent, isHeard: false);
        return true;
    }
}
