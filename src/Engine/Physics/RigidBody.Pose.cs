using System.Numerics;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <remarks>
/// A body has three poses: the true one after the last step, the one after the step before, and the one that its transform shows, which is
/// interpolated between them during frame callbacks. If the transform differs from the shown pose, the game has written it.
/// </remarks>
public sealed partial class RigidBody
{
    [Runtime]
    Vector3 truePosition;

    [Runtime]
    Vector3 previousPosition;

    [Runtime]
    Vector3 shownPosition;

    [Runtime]
    Quaternion trueRotation = Quaternion.Identity;

    [Runtime]
    Quaternion previousRotation = Quaternion.Identity;

    [Runtime]
    Quaternion shownRotation = Quaternion.Identity;

    [Runtime]
    Vector3? targetPosition;

    [Runtime]
    Quaternion? targetRotation;

    /// <summary>Whether the transform shows an interpolated pose in frame callbacks and drawing.</summary>
    public bool Interpolate { get; set; } = true;

    /// <summary>True position after the last step, even in frame callbacks.</summary>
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

    /// <summary>
    /// Moves the body without resetting its interpolation. A kinematic body travels there during the next step, and carries along whatever
    /// stands on it.
    /// </summary>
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

    /// <summary>Moves the body to its transform's pose, without interpolation.</summary>
    internal void SnapToTransform()
    {
        truePosition = Transform.Position;
        trueRotation = Transform.Rotation;
        (previousPosition, previousRotation) = (shownPosition, shownRotation) = (truePosition, trueRotation);
        PlaceSimulated();
    }

    /// <summary>
    /// Teleports the body if the game has written its transform. If only the position or only the rotation was written, the other keeps its
    /// true value.
    /// </summary>
    internal void FollowTransform()
    {
        if (Simulated is null)
            return;
        for (var one = Transform; one is not null && !one.IsWatchedByPhysics; one = one.Parent)
            one.IsWatchedByPhysics = true;
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        var (moved, turned) = (position != shownPosition, rotation != shownRotation);
        if (!moved && !turned)
            return;
        // Turning a body doesn't interrupt the interpolation of its position.
        if (moved)
            previousPosition = truePosition = position;
        if (turned)
            previousRotation = trueRotation = rotation;
        shownPosition = position;
        shownRotation = rotation;
        targetPosition = null;
        targetRotation = null;
        PlaceSimulated();
        WakeUp();
    }

    [Runtime]
    bool hasMoved;

    /// <summary>Whether the body has moved or changed since triggers were last tested.</summary>
    internal bool HasMoved => hasMoved || !isKinematic && Simulated!.IsActive;

    internal void ClearMoved() => hasMoved = false;

    void PlaceSimulated()
    {
        hasMoved = true;
        Simulated!.Orientation = trueRotation;
        Simulated.Position = truePosition + Vector3.Transform(CenterOffset, trueRotation);
    }

    /// <summary>Gives a kinematic body the velocity that takes it to its target in one step.</summary>
    internal void MoveToTarget(float seconds)
    {
        if (targetPosition is null && targetRotation is null)
            return;
        var rotation = targetRotation ?? trueRotation;
        var center = (targetPosition ?? truePosition) + Vector3.Transform(CenterOffset, rotation);
        Simulated!.Velocity = (center - (Vector3)Simulated.Position) / seconds;
        var turn = rotation * Quaternion.Inverse(trueRotation);
        if (turn.W < 0f)
            turn = -turn;
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        var sine = axis.Length();
        Simulated.AngularVelocity = sine < 1e-7f ? Vector3.Zero : axis * (2f * MathF.Atan2(sine, turn.W) / (sine * seconds));
    }

    /// <summary>Reads the new pose after the simulation's step.</summary>
    internal void ReadPose()
    {
        previousPosition = truePosition;
        previousRotation = trueRotation;
        if (isKinematic)
        {
            if (targetPosition is null && targetRotation is null)
                return;
            truePosition = targetPosition ?? truePosition;
            trueRotation = targetRotation ?? trueRotation;
            targetPosition = null;
            targetRotation = null;
            Simulated!.Velocity = default;
            Simulated.AngularVelocity = default;
            PlaceSimulated();
        }
        else if (Simulated!.IsActive)
        {
            ref var data = ref Simulated.Data;
            trueRotation = data.Orientation;
            truePosition = (Vector3)data.Position - Vector3.Transform(CenterOffset, trueRotation);
        }
        // The body has fallen asleep with a trace of velocity left.
        else if (!WakeAgain())
        {
            Simulated.Data.Velocity = default;
            Simulated.Data.AngularVelocity = default;
        }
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

    /// <summary>
    /// Remembers the pose that the transform now shows, if the body's object has a parent. Moving the parent for display also moves the
    /// body; without this, the game would seem to have moved the body itself.
    /// </summary>
    internal void RememberShownPose()
    {
        if (Transform.Parent is not null)
        {
            shownPosition = Transform.Position;
            shownRotation = Transform.Rotation;
        }
    }

    void Show(Vector3 position, Quaternion rotation)
    {
        Transform.SetPositionAndRotation(position, rotation);
        shownPosition = Transform.Position;
        shownRotation = Transform.Rotation;
    }
}
