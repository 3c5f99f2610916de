using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A viewpoint that a <see cref="CameraDriver"/> can show. Without a target to follow or look at, it stays where its object is.
/// </summary>
[CallOrder(50)] // After everything that moves late in the frame: cars, wheels, limbs.
public class VirtualCamera : Component
{
    public int Priority { get; set; }
    public int Channel { get; set; }

    /// <summary>Vertical field of view, in degrees.</summary>
    public float FieldOfView { get; set; } = 60f;

    /// <summary>Target that the camera moves with.</summary>
    public Transform? Follow { get; set; }

    /// <summary>Position relative to the followed target, in the target's local space.</summary>
    public Vector3 FollowOffset { get; set; }

    /// <summary>Target that the camera turns toward.</summary>
    public Transform? LookAt { get; set; }

    /// <summary>Point to look at, in the target's local space.</summary>
    public Vector3 LookAtOffset { get; set; }

    /// <summary>
    /// Time constant of the movement, in seconds: about two thirds of the distance is covered in this time. If it's 0, the camera moves at
    /// once.
    /// </summary>
    public float MoveDamping { get; set; }

    /// <summary>Time constant of the rotation, in seconds. If it's 0, the camera turns at once.</summary>
    public float TurnDamping { get; set; }

    /// <summary>The group that has this camera as one of its shots; null if the driver may choose it directly.</summary>
    [Runtime]
    internal ClearShotCamera? Group;

    [Runtime]
    bool isCut;

    /// <summary>The camera that supplies the view.</summary>
    internal virtual VirtualCamera Source => this;

    /// <summary>Target to follow: this camera's own or its group's.</summary>
    protected Transform? Followed => Follow.Alive() ?? Group.Alive()?.Follow.Alive();

    /// <summary>Target to look at: this camera's own or its group's.</summary>
    protected Transform? Seen => LookAt.Alive() ?? Group.Alive()?.LookAt.Alive();

    /// <summary>Skips the smoothing in the next frame.</summary>
    public void Cut() => isCut = true;

    protected internal override void OnEnabled()
    {
        isCut = true;
        Group = Transform.Parent?.GetComponentInParent<ClearShotCamera>(includeInactive: true);
        if (Group)
            Group.Shots.Add(this);
        else
            Game.Current.Drawing.VirtualCameras.Add(this);
    }

    protected internal override void OnDisabled()
    {
        Group?.Shots.Remove(this);
        Game.Current.Drawing.VirtualCameras.Remove(this);
    }

    protected internal override void OnLateFrame()
    {
        Move();
        isCut = false;
    }

    /// <summary>Moves a camera that was enabled in this frame and hasn't been updated yet.</summary>
    internal void Arrive()
    {
        if (isCut)
            OnLateFrame();
    }

    /// <summary>Moves the object to this frame's viewpoint.</summary>
    protected virtual void Move()
    {
        if (Followed is { } followed)
            Transform.Position = Vector3.Lerp(Transform.Position, followed.TransformPoint(FollowOffset), SmoothingFactor(MoveDamping));
        TurnToSeen();
    }

    protected void TurnToSeen()
    {
        if (Seen is not { } seen)
            return;
        var goal = Rotations.Look(seen.TransformPoint(LookAtOffset) - Transform.Position);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, goal, SmoothingFactor(TurnDamping));
    }

    /// <summary>Share of the remaining distance to cover in this frame, independent of the frame rate.</summary>
    protected float SmoothingFactor(float damping) => isCut || damping <= 0f ? 1f : 1f - MathF.Exp(-Time.Delta / damping);
}
