namespace ZarnCharacter.Graph.Actions;

/// <summary>Sees somebody.</summary>
public abstract class DetectAction : FindingAction
{
    public Value Team = new(ActorTeam.All),
        IsAlerted = new(false),
        IncludeDead = new(false);

    /// <summary>Metres before somebody within which something may stand in the way.</summary>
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
