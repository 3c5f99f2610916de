using System.Numerics;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>
/// Three poses: the true one of the last step, the one of the step before, and what the transform shows, which lies
/// between them in frame calls. Whatever differs from the shown pose was written by the game.
/// </summary>
public sealed partial class RigidBody
{
    [Runtime]
    Vector3 truePosition,
        previousPosition,
        shownPosition;

    [Runtime]
    Quaternion trueRotation = Quaternion.Identity,
        previousRotation = Quaternion.Identity,
        shownRotation = Quaternion.Identity;

    [Runtime]
    Vector3? targetPosition;

    [Runtime]
    Quaternion? targetRotation;

    /// <summary>The transform shows a pose blended between steps in frame calls and drawing.</summary>
    public bool Interpolate { get; set; } = true;

    /// <summary>The true pose of the last step, also in frame calls.</summary>
    public Vector3 Position
    {
        get
        {
            FollowTransform();
            return Simulated is null ? Transform.Position : truePosition;
        }
        set
        {
            FollowTransform();
            Transform.Position = value;
            if (Simulated is not null)
            {
                shownPosition = new(float.NaN);
                FollowTransform();
            }
        }
    }

    public Quaternion Rotation
    {
        get
        {
            FollowTransform();
            return Simulated is null ? Transform.Rotation : trueRotation;
        }
        set
        {
            FollowTransform();
            Transform.Rotation = value;
            if (Simulated is not null)
            {
                shownRotation = default;
                FollowTransform();
            }
        }
    }

    /// <summary>Moves the body without resetting its interpolation; a kinematic one travels there in the coming step and carries its
    /// load.</summary>
    public void MovePosition(Vector3 position)
    {
        if (Simulated is null)
        {
            Transform.Position = position;
            return;
        }
        FollowTransform();
        if (isKinematic)
        {
            targetPosition = position;
            return;
        }
        truePosition = position;
        PlaceSimulated();
        if (Time.IsInPhysicsStep)
            Show(truePosition, trueRotation);
    }

    public void MoveRotation(Quaternion rotation)
    {
        if (Simulated is null)
        {
            Transform.Rotation = rotation;
            return;
        }
        FollowTransform();
        if (isKinematic)
        {
            targetRotation = rotation;
            return;
        }
        trueRotation = Quaternion.Normalize(rotation);
        PlaceSimulated();
        if (Time.IsInPhysicsStep)
            Show(truePosition, trueRotation);
    }

    /// <summary>Takes the transform's pose as it stands, without a way between.</summary>
    internal void TakePose()
    {
        (truePosition, trueRotation) = (Transform.Position, Transform.Rotation);
        (previousPosition, previousRotation) = (shownPosition, shownRotation) = (truePosition, trueRotation);
        PlaceSimulated();
    }

    /// <summary>Teleports the body when the game wrote its transform. What it didn't write keeps its true value.</summary>
    internal void FollowTransform()
    {
        if (Simulated is null)
            return;
        for (var one = Transform; one is not null && !one.IsFollowed; one = one.Parent)
            one.IsFollowed = true;
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        var (moved, turned) = (position != shownPosition, rotation != shownRotation);
        if (!moved && !turned)
            return;
        // What only turns goes on smoothly.
        if (moved)
            previousPosition = truePosition = position;
        if (turned)
            previousRotation = trueRotation = rotation;
        (shownPosition, shownRotation) = (position, rotation);
        (targetPosition, targetRotation) = (null, null);
        PlaceSimulated();
        WakeUp();
    }

    [Runtime]
    bool hasStirred;

    /// <summary>It has moved or changed since the triggers were last tested.</summary>
    internal bool IsStirring => hasStirred || !isKinematic && Simulated!.IsActive;

    internal void ForgetStir() => hasStirred = false;

    void PlaceSimulated()
    {
        hasStirred = true;
        Simulated!.Orientation = trueRotation;
        Simulated.Position = truePosition + Vector3.Transform(CentreOffset, trueRotation);
    }

    /// <summary>Gives a kinematic body the speed that takes it to its target in one step.</summary>
    internal void BeginTravel(float seconds)
    {
        if (targetPosition is null && targetRotation is null)
            return;
        var rotation = targetRotation ?? trueRotation;
        var centre = (targetPosition ?? truePosition) + Vector3.Transform(CentreOffset, rotation);
        Simulated!.Velocity = (centre - (Vector3)Simulated.Position) / seconds;
        var turn = rotation * Quaternion.Inverse(trueRotation);
        if (turn.W < 0f)
            turn = -turn;
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        var sine = axis.Length();
        Simulated.AngularVelocity = sine < 1e-7f ? Vector3.Zero : axis * (2f * MathF.Atan2(sine, turn.W) / (sine * seconds));
    }

    /// <summary>After the world step.</summary>
    internal void ReadPose()
    {
        (previousPosition, previousRotation) = (truePosition, trueRotation);
        if (isKinematic)
        {
            if (targetPosition is null && targetRotation is null)
                return;
            (truePosition, trueRotation) = (targetPosition ?? truePosition, targetRotation ?? trueRotation);
            (targetPosition, targetRotation) = (null, null);
            (Simulated!.Velocity, Simulated.AngularVelocity) = (default, default);
            PlaceSimulated();
        }
        else if (Simulated!.IsActive)
        {
            ref var data = ref Simulated.Data;
            trueRotation = data.Orientation;
            truePosition = (Vector3)data.Position - Vector3.Transform(CentreOffset, trueRotation);
        }
        // it fell asleep with a last trace of them
        else if (!WakeAgain())
            (Simulated.Data.Velocity, Simulated.Data.AngularVelocity) = (default, default);
        isWoken = false;
        ShowTruePose();
    }

    internal void ShowTruePose()
    {
        if (shownPosition != truePosition || shownRotation != trueRotation)
            Show(truePosition, trueRotation);
    }

    internal void ShowBlendedPose(float fraction)
    {
        if (Interpolate && (previousPosition != truePosition || previousRotation != trueRotation))
            Show(Vector3.Lerp(previousPosition, truePosition, fraction), Quaternion.Slerp(previousRotation, trueRotation, fraction));
    }

    /// <summary>A body below another object is carried along when that one is shown elsewhere: nobody wrote its pose.</summary>
    internal void KeepWhatIsShown()
    {
        if (Transform.Parent is not null)
            (shownPosition, shownRotation) = (Transform.Position, Transform.Rotation);
    }

    void Show(Vector3 position, Quaternion rotation)
    {
        Transform.SetPositionAndRotation(position, rotation);
        (shownPosition, shownRotation) = (Transform.Position, Transform.Rotation);
    }
}
