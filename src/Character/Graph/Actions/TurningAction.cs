using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Looks in a direction until the body has turned there.</summary>
public abstract class TurningAction : BaseAction
{
    /// <summary>Cosine of 10°, the remaining angle at which the turn is complete.</summary>
    const float TurnedCosine = 0.985f;

    protected static AIResult Turn(State state, Vector3 direction)
    {
        direction = State.Unit(direction with { Y = 0f });
        if (state.Actor is not { } actor || direction == default)
            return AIResult.Finish();
        state.LookAlong(direction);
        return Vector3.Dot(State.Unit(actor.Transform.Forward with { Y = 0f }), direction) >= TurnedCosine
            ? AIResult.Finish()
            : AIResult.Hold();
    }
}
