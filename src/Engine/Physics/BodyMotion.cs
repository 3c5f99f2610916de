using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>A body's speeds, taken out of the simulation while its wheels work on them.</summary>
struct BodyMotion(in RigidBodyData data)
{
    public readonly Vector3 Centre = data.Position;
    public readonly Quaternion Rotation = data.Orientation;
    readonly Vector3 inverseMass = data.InverseMassVector;
    readonly JSymmetricMatrix inverseInertia = data.InverseInertiaWorld;
    public Vector3 Velocity = data.Velocity;
    public Vector3 AngularVelocity = data.AngularVelocity;

    public readonly Vector3 VelocityAt(Vector3 arm) => Velocity + Vector3.Cross(AngularVelocity, arm);

    public void Push(Vector3 impulse, Vector3 arm)
    {
        Velocity += impulse * inverseMass;
        AngularVelocity += (Vector3)JVector.Transform(Vector3.Cross(arm, impulse), inverseInertia);
    }

    public readonly Lever LeverAt(Vector3 arm, Vector3 direction)
    {
        var moment = Vector3.Cross(arm, direction);
        Vector3 turn = JVector.Transform(moment, inverseInertia);
        return new(direction, direction * inverseMass, moment, turn);
    }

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
