using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Searches the hiding places nearby, one after the other.</summary>
[Success, Allow(ExtensionClass.Crouch)]
public sealed class Search : MovingAction
{
    public Value InitialPosition = new(Vector3.Zero);

    /// <summary>Height of the point that must be visible, in meters above the hiding place.</summary>
    public Value VerifyHeight = new(0.7f);

    /// <summary>In degrees.</summary>
    public Value FieldOfView = new(90f);

    /// <summary>Distance to the next hiding place, in meters, within which the character walks instead of running.</summary>
    public Value WalkDistance = new(8f);

    public override void Enter(State state, int layer, ref ActionState values)
    {
        if (state.Object is not { } thing)
            return;
        values.SearchState = thing.GetComponent<AISearchState>() ?? thing.AddComponent<AISearchState>();
        values.SearchState.Begin(state.GetPosition(InitialPosition));
    }

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        state.Actor is { } actor
        && values.SearchState.Alive() is { } search
        && search.Step(
            actor,
            state.Dereference(VerifyHeight).Float,
            state.Dereference(FieldOfView).Float,
            state.Dereference(WalkDistance).Float
        )
            ? AIResult.Hold()
            : AIResult.Finish();
}
