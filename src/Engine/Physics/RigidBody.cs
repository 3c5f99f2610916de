using System.Numerics;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>
/// A simulated body. The colliders on its object and below belong to it. All values are in SI units; damping is a rate per second.
/// </summary>
public sealed partial class RigidBody : Component
{
    float mass = 1f;
    bool isKinematic;
    Vector3? centerOfMass;
    BodyAxes frozenAxes;

    [Runtime]
    bool isWoken;

    [Runtime]
    Vector3 startVelocity;

    [Runtime]
    Vector3 startAngularVelocity;

    [Runtime]
    internal SimulatedBody? Simulated;

    [Runtime]
    internal readonly List<Collider> Colliders = [];

    [Runtime]
    internal readonly WheelSet Wheels;

    public RigidBody() => Wheels = new WheelSet(this);

    /// <summary>In kg.</summary>
    public float Mass
    {
        get => mass;
        set
        {
            if (!(value > 0f))
                throw new ArgumentOutOfRangeException(nameof(value), value, $"{Name}: a body needs a mass above 0.");
            if (mass == value)
                return;
            mass = value;
            ApplyMass();
        }
    }

    public bool UseGravity { get; set; } = true;

    /// <summary>Whether the game moves the body, instead of forces. Turning this on stops the body.</summary>
    public bool IsKinematic
    {
        get => isKinematic;
        set
        {
            if (isKinematic == value)
                return;
            isKinematic = value;
            startVelocity = Vector3.Zero;
            startAngularVelocity = Vector3.Zero;
            if (Simulated is not null)
                ApplyMotionType();
        }
    }

    /// <summary>In the object's own space. By default, this is the common center of the colliders.</summary>
    public Vector3 CenterOfMass
    {
        get
        {
            if (centerOfMass is null && Simulated is not null)
                Game.Current.Physics.FollowTransforms();
            return centerOfMass ?? colliderCenter;
        }
        set
        {
            if (centerOfMass == value)
                return;
            centerOfMass = value;
            ShiftCenter();
        }
    }

    public Vector3 WorldCenterOfMass => Transform.TransformPoint(CenterOfMass);

    public Vector3 Velocity
    {
        get => Simulated is null ? startVelocity : Simulated.Data.Velocity;
        set
        {
            if (isKinematic || Velocity == value)
                return;
            if (Simulated is null)
            {
                startVelocity = value;
                return;
            }
            Simulated.Data.Velocity = value;
            WakeUp();
        }
    }

    /// <summary>In rad/s.</summary>
    public Vector3 AngularVelocity
    {
        get => Simulated is null ? startAngularVelocity : Simulated.Data.AngularVelocity;
        set
        {
            if (isKinematic || AngularVelocity == value)
                return;
            if (Simulated is null)
            {
                startAngularVelocity = value;
                return;
            }
            Simulated.Data.AngularVelocity = value;
            WakeUp();
        }
    }

    public float LinearDamping { get; set; }
    public float AngularDamping { get; set; } = 0.05f;

    /// <summary>In rad/s.</summary>
    public float MaxAngularVelocity { get; set; } = 7f;

    /// <summary>World axes that the body can't move along or turn about.</summary>
    public BodyAxes FrozenAxes
    {
        get => frozenAxes;
        set
        {
            if (frozenAxes == value)
                return;
            frozenAxes = value;
            if (Simulated is not null)
                ApplyMotionType();
        }
    }

    public bool IsSleeping => Simulated is { IsActive: false };

    public void WakeUp()
    {
        isWoken = true;
        Simulated?.SetActivationState(true);
    }

    /// <summary>
    /// Wakes the body again if it was woken just before the last step, but that step put it to sleep. The simulation decides on sleep one
    /// step ahead, so it couldn't take the waking into account.
    /// </summary>
    bool WakeAgain()
    {
        if (!isWoken)
            return false;
        Simulated!.SetActivationState(true);
        return true;
    }

    internal void EnterWorld()
    {
        SnapToTransform();
        ApplyMotionType();
        if (!isKinematic)
        {
            Simulated!.Velocity = startVelocity;
            Simulated.AngularVelocity = startAngularVelocity;
        }
    }

    internal void LeaveWorld()
    {
        startVelocity = default;
        startAngularVelocity = default;
        targetPosition = null;
        targetRotation = null;
        ClearForces();
    }

    protected internal override void OnEnabled() => Game.Current.Physics.Add(this);

    protected internal override void OnDisabled() => Game.Current.Physics.Remove(this);
}
