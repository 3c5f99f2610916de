using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A place to look from. A <see cref="CameraDriver"/> takes its camera there. Without anything to follow or look at, this
/// one stands where its object stands.
/// </summary>
[CallOrder(50)] // Behind everything that moves late in the frame: cars, wheels, limbs.
public class VirtualCamera : Component
{
    public int Priority { get; set; }
    public int Channel { get; set; }

    /// <summary>Vertical, degrees.</summary>
    public float FieldOfView { get; set; } = 60f;

    /// <summary>Moves along with it.</summary>
    public Transform? Follow { get; set; }

    /// <summary>From what it follows, in that one's frame of reference.</summary>
    public Vector3 FollowOffset { get; set; }

    /// <summary>Turns towards it.</summary>
    public Transform? LookAt { get; set; }

    /// <summary>The point looked at, in its frame of reference.</summary>
    public Vector3 LookAtOffset { get; set; }

    /// <summary>How long it takes to make up for two thirds of the way, seconds. 0 is at once.</summary>
    public float MoveDamping { get; set; }

    /// <inheritdoc cref="MoveDamping"/>
    public float TurnDamping { get; set; }

    /// <summary>Shows this one if it is the best of them; null for one that the driver may choose itself.</summary>
    [Runtime]
    internal ClearShotCamera? Group;

    [Runtime]
    bool isCut;

    /// <summary>The one whose view it gives.</summary>
    internal virtual VirtualCamera Source => this;

    /// <summary>What it follows and looks at: its own choice, else that of its group.</summary>
    protected Transform? Followed => Follow.Alive() ?? Group.Alive()?.Follow.Alive();
    protected Transform? Seen => LookAt.Alive() ?? Group.Alive()?.LookAt.Alive();

    /// <summary>The next frame shows its goal at once.</summary>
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

    /// <summary>One that was switched on in this frame has had no call of its own yet.</summary>
    internal void Arrive()
    {
        if (isCut)
            OnLateFrame();
    }

    /// <summary>Takes its object to where it looks from now.</summary>
    protected virtual void Move()
    {
        if (Followed is { } followed)
            Transform.Position = Vector3.Lerp(Transform.Position, followed.TransformPoint(FollowOffset), ShareOfWay(MoveDamping));
        TurnToSeen();
    }

    protected void TurnToSeen()
    {
        if (Seen is not { } seen)
            return;
        var goal = Rotations.Look(seen.TransformPoint(LookAtOffset) - Transform.Position);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, goal, ShareOfWay(TurnDamping));
    }

    /// <summary>The share of the way to the goal that is made in this frame: alike at any frame rate.</summary>
    protected float ShareOfWay(float damping) => isCut || damping <= 0f ? 1f : 1f - MathF.Exp(-Time.Delta / damping);
}
