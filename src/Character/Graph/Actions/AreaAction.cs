namespace ZarnCharacter.Graph.Actions;

/// <summary>Sends an event to the characters in an area, filtered by team.</summary>
public abstract class AreaAction : SendingAction
{
    public Value Center = Value.Builtin(BuiltinValue.SelfPosition);
    public Value Radius = new(10f);
    public Value Team = new(ActorTeam.Friendly);
    public Value IncludeDead = new(false);
    public Value IncludeSelf = new(false);

    /// <summary>Sends an event to all actors in the area. Fails at the first one that isn't controlled by a graph.</summary>
    protected AIResult SendAround(State state, in EventDesc sent)
    {
        // Receivers may search for actors, too. These results remain valid, because each state has its own buffer.
        var found = state.FindActors(
            state.GetPosition(Center),
            state.Dereference(Radius).Float,
            state.Dereference(Team).Team,
            state.Dereference(IncludeDead).Bool,
            state.Dereference(IncludeSelf).Bool
        );
        foreach (var one in found)
        {
            if (AIController.Get(one.SceneObject) is not { } other)
                return AIResult.Failure();
            other.State.Feed(sent, isHeard: false);
        }
        return found.Length > 0 ? AIResult.Finish() : AIResult.Failure();
    }
}
