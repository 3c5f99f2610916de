using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Rolls away from a position, or to the side if there is no room in that direction.</summary>
[Success]
public sealed class RollFrom : RollingAction
{
    const float Room = 3f;
    static readonly float[] turns = [0f, 45f, -45f, 90f, -90f];

    public Value Position = new(Vector3.Zero);

    protected override float AngleOf(State state)
    {
        var away = Util.HorizontalAngle(state.Position - state.GetPosition(Position));
        foreach (var turn in turns)
            if (!AIUtil.IsNavigationBlocked(state.Position, state.Position + Util.HorizontalVector(away + turn) * Room))
                return away + turn;
        return away;
    }
}
