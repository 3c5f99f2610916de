namespace ZarnCharacter.Graph.Actions;

/// <summary>Finds actors that the character sees.</summary>
public abstract class DetectAction : FindingAction
{
    public Value Team = new(ActorTeam.All);
    public Value IsAlerted = new(false);
    public Value IncludeDead = new(false);

    /// <summary>Distance from an actor, in meters, within which obstacles are ignored.</summary>
    public Value ObstacleIgnoreDistance = new(1f);

    protected int Detect(State state, int layer, out Value[] array)
    {
        var distance = state.Actor?.GetViewDistance(state.ViewDistance, state.Dereference(IsAlerted).Bool) ?? 0f;
        var found = state.FindActors(
            state.Position,
            distance,
            state.Dereference(Team).Team,
            state.Dereference(IncludeDead).Bool,
            includesSelf: false
        );
        array = ArrayOf(state, layer, found.Length);
        var (count, allowance) = (0, state.Dereference(ObstacleIgnoreDistance).Float);
        foreach (var one in found)
            if (state.IsInSight(one.TopPosition, distance, allowance))
                array[count++] = new(one.SceneObject);
        return count;
    }
}
