using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>Whether a point is in the character's sight.</summary>
public abstract class SightExpression : BaseExpression
{
    const float Beyond = 0.5f;
    const float Allowance = 1f;

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    protected static bool IsVisible(State state, Vector3 point) => state.IsInSight(point, state.ViewDistance + Beyond, Allowance);

    protected static bool IsVisible(State state, in Value thing) =>
        IsVisible(state, Actors.Get(state.Dereference(thing).SceneObject)?.TopPosition ?? state.GetPosition(thing));
}
