namespace ZarnCharacter.Graph.Actions;

/// <summary>Rolls once, in a direction that is fixed at the start.</summary>
public abstract class RollingAction : BaseAction
{
    /// <summary>Timeout for starting the roll, in seconds, in case the character can't roll.</summary>
    const float StartTimeoutSeconds = 1f;

    protected abstract float AngleOf(State state);

    public override void Enter(State state, int layer, ref ActionState values) => values.Angle = AngleOf(state);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { } actor)
            return AIResult.Finish();
        values.Time += Time.Delta;
        if (actor.IsRolling)
            values.HasStarted = true;
        else if (values.HasStarted || values.Time > StartTimeoutSeconds)
            return AIResult.Finish();
        else
            actor.InputRoll(values.Angle);
        return AIResult.Hold();
    }
}
