using System.Numerics;
using Jitter2.Dynamics;

namespace ZarnEngine;

/// <summary>A body's speeds, taken out of the simulation while its wheels work on them.</summary>
struct BodyMotion(in RigidBodyData data)
{
    public readonly Vector3 Centre = data.Position;
    readonly Vector3 right = data.Orientation.GetBasisX();
    readonly Vector3 up = data.Orientation.GetBasisY();
    readonly Vector3 ahead = data.Orientation.GetBasisZ();
    readonly Vector3 inverseMass = data.InverseMassVector;
    // By columns: what a moment about one axis turns.
    readonly Vector3 turnX = new(data.InverseInertiaWorld.M11, data.InverseInertiaWorld.M12, data.InverseInertiaWorld.M13);
    readonly Vector3 turnY = new(data.InverseInertiaWorld.M12, data.InverseInertiaWorld.M22, data.InverseInertiaWorld.M23);
    readonly Vector3 turnZ = new(data.InverseInertiaWorld.M13, data.InverseInertiaWorld.M23, data.InverseInertiaWorld.M33);
    public Vector3 Velocity = data.Velocity;
    public Vector3 AngularVelocity = data.AngularVelocity;

    /// <summary>Turns a direction, or an arm from the centre, out of the body's own axes.</summary>
    public readonly Vector3 ToWorld(Vector3 own) => right * own.X + up * own.Y + ahead * own.Z;

    public readonly Vector3 VelocityAt(Vector3 arm) => Velocity + Vector3.Cross(AngularVelocity, arm);

    public void Push(Vector3 impulse, Vector3 arm)
    {
        Velocity += impulse * inverseMass;
        AngularVelocity += TurnOf(Vector3.Cross(arm, impulse));
    }

    public readonly Lever LeverAt(Vector3 arm, Vector3 direction)
    {
        var moment = Vector3.Cross(arm, direction);
        return new(direction, direction * inverseMass, moment, TurnOf(moment));
    }

    readonly Vector3 TurnOf(Vector3 moment) => turnX * moment.X + turnY * moment.Y + turnZ * moment.Z;

    /// <summary>How fast the point moves along the lever's direction.</summary>
    public readonly float SpeedAlong(in Lever lever) => Vector3.Dot(Velocity, lever.Direction) + Vector3.Dot(AngularVelocity, lever.Moment);

    public void Push(in Lever lever, float impulse)
    {
        Velocity += lever.Move * impulse;
        AngularVelocity += lever.Turn * impulse;
    }
}

/// <summary>What an impulse of 1 N·s at one point along one direction does to a body.</summary>
readonly struct Lever(Vector3 direction, Vector3 move, Vector3 moment, Vector3 turn)
{
    public readonly Vector3 Direction = direction, Move = move, Moment = moment, Turn = turn;
    /// <summary>Speed that the point itself gains, m/s.</summary>
    public readonly float Response = Vector3.Dot(direction, move) + Vector3.Dot(moment, turn);
}
