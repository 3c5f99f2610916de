using System.Numerics;
using Jitter2;
using Jitter2.Dynamics.Constraints;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>Connects this object's body to another one, or to the world. A joint that breaks is destroyed.</summary>
public abstract class Joint : Component
{
    RigidBody? connectedBody;
    Vector3 anchor;
    bool autoConnectedAnchor = true;
    Vector3 connectedAnchor;
    Vector3 axis = Vector3.UnitX;
    bool enableCollision;

    public RigidBody? ConnectedBody
    {
        get => connectedBody;
        set
        {
            if (!ReferenceEquals(connectedBody, value))
            {
                connectedBody = value;
                hasStart = false;
                Rebuild();
            }
        }
    }

    /// <summary>In this body's own space.</summary>
    public Vector3 Anchor
    {
        get => anchor;
        set => Change(ref anchor, value);
    }

    /// <summary>Whether to derive <see cref="ConnectedAnchor"/> from the poses of the bodies when they are joined.</summary>
    public bool AutoConnectedAnchor
    {
        get => autoConnectedAnchor;
        set => Change(ref autoConnectedAnchor, value);
    }

    /// <summary>In the other body's own space, or in world space if there is no other body.</summary>
    public Vector3 ConnectedAnchor
    {
        get => connectedAnchor;
        set => Change(ref connectedAnchor, value);
    }

    /// <summary>In this body's own space.</summary>
    public Vector3 Axis
    {
        get => axis;
        set => Change(ref axis, value);
    }

    /// <summary>Whether the two bodies collide with each other.</summary>
    public bool EnableCollision
    {
        get => enableCollision;
        set => Change(ref enableCollision, value);
    }

    /// <summary>In N.</summary>
    public float BreakForce { get; set; } = float.PositiveInfinity;

    /// <summary>In N·m.</summary>
    public float BreakTorque { get; set; } = float.PositiveInfinity;

    // ---- In the simulation ----

    [Runtime]
    internal RigidBody? Owner;

    [Runtime]
    internal bool IsBuilt;

    /// <summary>The two bodies that this joint keeps from colliding, while <see cref="EnableCollision"/> is off.</summary>
    [Runtime]
    internal (RigidBody, RigidBody)? NonCollidingBodies;

    [Runtime]
    internal readonly List<Constraint> Parts = [];

    [Runtime]
    bool hasStart;

    /// <summary>This body's rotation relative to the other one when they were joined. All angles are measured from there.</summary>
    [Runtime]
    private protected Quaternion StartRotation { get; private set; }

    protected internal sealed override void OnEnabled()
    {
        hasStart = false;
        Game.Current.Physics.Add(this);
    }

    protected internal sealed override void OnDisabled() => Game.Current.Physics.Remove(this);

    private protected void Rebuild() => IsBuilt = false;

    private protected void Change<T>(ref T field, T value)
    {
        if (Property.Change(ref field, value))
            Rebuild();
    }

    /// <summary>Sets a value of the joint's drive. Wakes the bodies, which otherwise wouldn't react.</summary>
    private protected void SetDriveValue(ref float field, float value)
    {
        if (field == value)
            return;
        field = value;
        if (!IsBuilt)
            return;
        Owner?.WakeUp();
        connectedBody?.WakeUp();
    }

    /// <summary>False while one of the bodies is disabled.</summary>
    internal bool CanBuild
    {
        get
        {
            Owner = GetComponent<RigidBody>();
            return Owner is { Simulated: not null } && (connectedBody is null || connectedBody.Simulated is not null);
        }
    }

    internal void Build(World world)
    {
        var other = connectedBody?.Simulated ?? world.NullBody;
        if (!hasStart)
        {
            hasStart = true;
            StartRotation = Quaternion.Inverse(OtherRotation) * Owner!.Rotation;
            if (autoConnectedAnchor)
                connectedAnchor = ToOther(OwnAnchor);
        }
        Build(world, other, Owner!.Simulated!);
        IsBuilt = true;
        Owner.WakeUp();
        connectedBody?.WakeUp();
    }

    private protected abstract void Build(World world, SimulatedBody other, SimulatedBody own);

    /// <summary>Applies springs that the simulation's own constraints don't cover. Called in each substep.</summary>
    internal virtual void ApplySprings(float seconds) { }

    // ---- Anchors and rotations in the world ----

    private protected Vector3 OwnAnchor => Owner!.Position + Vector3.Transform(anchor * Owner.Transform.LossyScale, Owner.Rotation);
    private protected Vector3 OtherAnchor =>
        connectedBody is null
            ? connectedAnchor
            : connectedBody.Position + Vector3.Transform(connectedAnchor * connectedBody.Transform.LossyScale, connectedBody.Rotation);
    private protected Quaternion OtherRotation => connectedBody is null ? Quaternion.Identity : connectedBody.Rotation;

    /// <summary>Rotation of this body relative to the other one since they were joined, in the world's axes.</summary>
    private protected Quaternion RelativeRotation =>
        Quaternion.Normalize(Owner!.Rotation * Quaternion.Inverse(OtherRotation * StartRotation));

    /// <summary>
    /// Returns the direction in the world that an axis of this body would have if the body hadn't turned since it was joined.
    /// </summary>
    private protected Vector3 StartAxis(Vector3 own) => Vector3.Transform(own, OtherRotation * StartRotation);

    Vector3 ToOther(Vector3 world) =>
        connectedBody is null
            ? world
            : Vector3.Transform(world - connectedBody.Position, Quaternion.Inverse(connectedBody.Rotation))
                / connectedBody.Transform.LossyScale;
}
