using System.Numerics;
using Jitter2.Collision.Shapes;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>
/// A shape that belongs to the nearest body on its own object or above it in the hierarchy, or else to the static world. Every property can
/// change while the game runs.
/// </summary>
public abstract class Collider : Component
{
    bool isTrigger;
    PhysicsMaterial? material;
    int excludedLayers;

    /// <summary>Whether the collider only reports enter and exit, and pushes nothing.</summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger != value)
            {
                isTrigger = value;
                Reshape();
            }
        }
    }

    /// <summary>
    /// Whether this trigger detects nothing itself, and can only be detected by other triggers. This saves time on objects that are always
    /// moving.
    /// </summary>
    public bool IsMarker { get; set; }

    public PhysicsMaterial? Material
    {
        get => material;
        set
        {
            if (!ReferenceEquals(material, value))
            {
                material = value;
                Reshape();
            }
        }
    }

    /// <summary>Mask of the layers that this collider passes through.</summary>
    public int ExcludedLayers
    {
        get => excludedLayers;
        set
        {
            if (excludedLayers != value)
            {
                excludedLayers = value;
                Owner?.WakeUp();
            }
        }
    }

    /// <summary>The body that the collider belongs to; null for the static world.</summary>
    public RigidBody? Body
    {
        get
        {
            for (var one = Transform; one is not null; one = one.Parent)
                if (one.SceneObject.GetComponent<RigidBody>() is { Enabled: true } body)
                    return body;
            return null;
        }
    }

    /// <summary>The collider's bounding box in the world.</summary>
    public virtual Bounds Bounds
    {
        get
        {
            if (!IsInWorld)
                return new(Transform.Position, Vector3.Zero);
            Game.Current.Physics.FollowTransforms();
            return SimulatedBounds();
        }
    }

    /// <summary>
    /// Returns the point of the collider that is nearest to <paramref name="point"/>, or that point itself if it's inside the collider.
    /// </summary>
    public Vector3 ClosestPoint(Vector3 point) => IsInWorld ? Game.Current.Physics.ClosestPoint(this, point) : Transform.Position;

    public Vector3 ClosestPointOnBounds(Vector3 point) => Bounds.ClosestPoint(point);

    // ---- Its place in the simulation ----

    [Runtime]
    internal bool IsInWorld;

    /// <summary>Whether the collider is waiting to be placed again, which happens before the next step or query at the latest.</summary>
    [Runtime]
    internal bool IsWaiting;

    [Runtime]
    internal bool NeedsShapes;

    /// <summary>The body that the collider was placed on; null for the static world.</summary>
    [Runtime]
    internal RigidBody? Owner;

    /// <summary>
    /// Simulated body that holds the shapes: the owner's or, in the static world, one that exists only for this collider.
    /// </summary>
    [Runtime]
    internal SimulatedBody? Frame;

    [Runtime]
    internal readonly List<RigidBodyShape> Shapes = [];

    /// <summary>Whether the shapes were added to the frame as solid ones. The collider may have become a trigger since.</summary>
    [Runtime]
    internal bool IsPlacedSolid;

    [Runtime]
    internal Vector3 PlacedScale;

    [Runtime]
    internal int PlacedLayer;

    [Runtime]
    internal long PlacedChange;

    /// <summary>Position relative to the origin of the owner's object, not to its center of mass.</summary>
    [Runtime]
    internal Vector3 PlacedPosition;

    [Runtime]
    internal Quaternion PlacedRotation;

    /// <summary>Whether any pair with this collider has ever been ignored. If not, the set of ignored pairs needn't be searched.</summary>
    [Runtime]
    internal bool HasIgnoredPairs;

    /// <summary>Whether the collider was placed since triggers were last tested.</summary>
    [Runtime]
    internal bool IsFresh;

    /// <summary>Bounds of a trigger when it was last tested.</summary>
    [Runtime]
    internal Bounds TestedBounds;

    /// <summary>Called before a test against triggers, for shapes that move independently of the body.</summary>
    internal virtual void FollowShapes() { }

    /// <summary>Whether other bodies collide with this collider.</summary>
    internal virtual bool IsSolid => !IsTrigger;

    /// <summary>Adds the collider's shapes, placed relative to the frame's origin.</summary>
    private protected abstract void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale);

    internal void BuildShapes(Vector3 position, Quaternion rotation, Vector3 scale) => BuildShapes(Shapes, position, rotation, scale);

    protected internal sealed override void OnEnabled() => Game.Current.Physics.Add(this);

    protected internal sealed override void OnDisabled() => Game.Current.Physics.Remove(this);

    /// <summary>Rebuilds the shapes after a change to anything that they depend on.</summary>
    private protected void Reshape()
    {
        if (!IsInWorld)
            return;
        NeedsShapes = true;
        Game.Current.Physics.Refresh(this);
    }

    /// <summary>Sets a value that the shapes depend on.</summary>
    private protected void Reshape<T>(ref T field, T value)
        where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Reshape();
    }

    [Runtime]
    Action? whenMoved;
    internal Action WhenMoved => whenMoved ??= () => Game.Current.Physics.Refresh(this);

    internal virtual Bounds SimulatedBounds()
    {
        if (Shapes.Count == 0)
            return new(Transform.Position, Vector3.Zero);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var shape in Shapes)
        {
            shape.CalculateBoundingBox(Frame!.Orientation, Frame.Position, out var box);
            min = Vector3.Min(min, box.Min);
            max = Vector3.Max(max, box.Max);
        }
        return Bounds.FromMinMax(min, max);
    }
}
