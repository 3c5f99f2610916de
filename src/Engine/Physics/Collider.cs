using System.Numerics;
using Jitter2.Collision.Shapes;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>A shape of the nearest body above it, or of the static world. Everything can change while it runs.</summary>
public abstract class Collider : Component
{
    bool isTrigger;
    PhysicsMaterial? material;
    int excludedLayers;

    /// <summary>Reports enter and exit, pushes nothing.</summary>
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

    /// <summary>A trigger that others find and that looks for nothing itself: it costs next to nothing on what is always under
    /// way.</summary>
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

    /// <summary>A mask of layers that this collider passes through.</summary>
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

    /// <summary>The body it belongs to; none for the static world.</summary>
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

    /// <summary>The box around it in the world.</summary>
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

    /// <summary>The point itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => IsInWorld ? Game.Current.Physics.ClosestPoint(this, point) : Transform.Position;

    public Vector3 ClosestPointOnBounds(Vector3 point) => Bounds.ClosestPoint(point);

    // ---- Its place in the simulated world ----

    [Runtime]
    internal bool IsInWorld;

    /// <summary>Waits to be placed anew, at the latest before the next step or question.</summary>
    [Runtime]
    internal bool IsWaiting;

    [Runtime]
    internal bool NeedsShapes;

    /// <summary>The body it was placed on; none for the static world.</summary>
    [Runtime]
    internal RigidBody? Owner;

    /// <summary>The shapes are relative to its pose: the owner's, or one of the collider's own in the static world.</summary>
    [Runtime]
    internal SimulatedBody? Frame;

    [Runtime]
    internal readonly List<RigidBodyShape> Shapes = [];

    /// <summary>Its shapes are the frame's: it may have become a trigger since.</summary>
    [Runtime]
    internal bool IsPlacedSolid;

    [Runtime]
    internal Vector3 PlacedScale;

    [Runtime]
    internal int PlacedLayer;

    [Runtime]
    internal long PlacedChange;

    /// <summary>In its owner's frame, from the object's origin.</summary>
    [Runtime]
    internal Vector3 PlacedPosition;

    [Runtime]
    internal Quaternion PlacedRotation;

    /// <summary>Some pair with this collider is ignored: worth a look into the list of pairs.</summary>
    [Runtime]
    internal bool HasIgnoredPairs;

    /// <summary>Placed since the triggers were last tested.</summary>
    [Runtime]
    internal bool IsFresh;

    /// <summary>A trigger's bounds when it was last tested.</summary>
    [Runtime]
    internal Bounds TestedBounds;

    /// <summary>Called before a test against triggers, for shapes that move without the body.</summary>
    internal virtual void FollowShapes() { }

    /// <summary>Others bump into its shapes.</summary>
    internal virtual bool IsSolid => !IsTrigger;

    /// <summary>Adds its shapes, placed relative to its frame's origin.</summary>
    private protected abstract void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale);

    internal void BuildShapes(Vector3 position, Quaternion rotation, Vector3 scale) => BuildShapes(Shapes, position, rotation, scale);

    protected internal sealed override void OnEnabled() => Game.Current.Physics.Add(this);

    protected internal sealed override void OnDisabled() => Game.Current.Physics.Remove(this);

    /// <summary>Called when anything that its shapes depend on has changed.</summary>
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
            (min, max) = (Vector3.Min(min, box.Min), Vector3.Max(max, box.Max));
        }
        return Bounds.FromMinMax(min, max);
    }
}
