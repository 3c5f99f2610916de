using System.Numerics;

namespace ZarnNetwork;

/// <remarks>
/// Objects with <see cref="IsLed"/> and a rigid body are pulled along their track instead of being placed on it. Cars that touch them push
/// them aside a little, and are pushed like by any other body.
/// </remarks>
public sealed partial class NetworkTransform
{
    /// <summary>Maximum acceleration toward the track, in m/s².</summary>
    const float MostPull = 40f;

    /// <summary>Maximum angular acceleration toward the track, in radians/s².</summary>
    const float MostTwist = 40f;

    /// <summary>Speed toward the track for each meter of distance to it, per second.</summary>
    const float Return = 5f;

    /// <summary>Distance to the track, in meters, beyond which the object is placed on it directly.</summary>
    const float Farthest = 4f;

    /// <summary>Mass factor while the object is pulled. Both players' games simulate a collision, so each counts half.</summary>
    const float SharedMass = 0.5f;

    /// <summary>Without friction, corrections along the road don't drag along cars that touch the object.</summary>
    static readonly PhysicsMaterial Slippery = new() { Name = "Seen from afar", Friction = 0f };

    /// <summary>Body that is being pulled, with reduced mass; null otherwise.</summary>
    [Runtime]
    RigidBody? drawn;

    /// <summary>Server time minus game time, in seconds, as of the last frame.</summary>
    [Runtime]
    double ahead;

    bool IsDrawn => IsLed && IsWatched && !IsServer && !track.IsEmpty && Identity.Client!.KnowsServersTime && !IsCarried;

    protected override void OnPhysicsStep()
    {
        // The animation or vehicle that moves the object may take it inside others.
        if (IsWatched && !IsServer && (goesAlone || IsCarried))
            BecomeGhost();
        CountGhostDown();
        if (!IsDrawn || GetComponent<RigidBody>() is not { } body)
        {
            LetGo();
            return;
        }
        if (!drawn)
        {
            drawn = body;
            body.Mass *= SharedMass;
            body.IsKinematic = false;
            Surface(body, Slippery);
        }
        var wanted = track.Lead(Time.ExactGameNow + ahead, Time.Delta);
        var away = wanted.Position - body.Position;
        if (away.Length() > Farthest)
        {
            BecomeGhost();
            body.Position = wanted.Position;
            body.Rotation = wanted.Rotation;
            body.Velocity = wanted.Velocity;
            body.AngularVelocity = wanted.Turning;
            return;
        }
        var turn = TimedPose.TurningBetween(body.Rotation, wanted.Rotation, seconds: 1f);
        body.Velocity += AtMost(wanted.Velocity + Return * away - body.Velocity, MostPull * Time.Delta);
        body.AngularVelocity += AtMost(wanted.Turning + Return * turn - body.AngularVelocity, MostTwist * Time.Delta);
    }

    void LetGo()
    {
        if (!drawn)
            return;
        drawn.Mass /= SharedMass;
        Surface(drawn, null);
        drawn = null;
    }

    static void Surface(RigidBody body, PhysicsMaterial? material)
    {
        foreach (var part in body.GetComponentsInChildren<Collider>(includeInactive: true))
            part.Material = material;
    }

    static Vector3 AtMost(Vector3 change, float most) => change.Length() is var length && length > most ? change * (most / length) : change;
}
