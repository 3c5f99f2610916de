using System.Numerics;

namespace ZarnNetwork;

/// <remarks>
/// Whatever is led and has a body is drawn along its way in place of being put there: whoever touches it pushes it aside a little, and
/// is pushed as by any other body.
/// </remarks>
public sealed partial class NetworkTransform
{
    /// <summary>The most that its way pulls at it, m/s² and radians/s².</summary>
    const float MostPull = 40f,
        MostTwist = 40f;

    /// <summary>The share of the distance to its way that it makes up in a second.</summary>
    const float Return = 5f;

    /// <summary>Metres beyond which it is put there.</summary>
    const float Farthest = 4f;

    /// <summary>Both players' games push once: together that makes one.</summary>
    const float SharedMass = 0.5f;

    /// <summary>Where it is corrected along the road it must not drag along who touches it.</summary>
    static readonly PhysicsMaterial Slippery = new() { Name = "Seen from afar", Friction = 0f };

    /// <summary>While it is drawn; its mass is its own otherwise.</summary>
    [Runtime]
    RigidBody? drawn;

    /// <summary>Seconds between the game's clock and the server's, as of the last frame.</summary>
    [Runtime]
    double ahead;

    bool IsDrawn => IsLed && IsWatched && !IsServer && !track.IsEmpty && Identity.Client!.KnowsServersTime && !IsCarried;

    protected override void OnPhysicsStep()
    {
        // What carries him may be put anywhere, and he with it.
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
            (body.Position, body.Rotation, body.Velocity, body.AngularVelocity) = (
                wanted.Position,
                wanted.Rotation,
                wanted.Velocity,
                wanted.Turning
            );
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
