namespace ZarnCharacter.Graph.Actions;

/// <summary>Tells everybody round a place.</summary>
public abstract class AreaAction : SendingAction
{
    public Value Center = Value.Builtin(BuiltinValue.SelfPosition),
        Radius = new(10f),
        Team = new(ActorTeam.Friendly);
    public Value IncludeDead = new(false),
        IncludeSelf = new(false);

    /// <summary>Ends at the first who doesn't think by a graph.</summary>
    protected AIResult SendAround(State state, in EventDesc happening)
    {
        // Whoever is told may search himself.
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
            other.State.Feed(happening, isHeard: false);
        }
        return found.Length > 0 ? AIResult.Finish() : AIResult.Failure();
    }
}
