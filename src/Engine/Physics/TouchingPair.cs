using System.Numerics;
using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>Two colliders that touch. Instances are reused.</summary>
sealed class TouchingPair
{
    public Collider A = null!;
    public Collider B = null!;
    public RigidBody? BodyA;
    public RigidBody? BodyB;
    public int SeenStep;

    /// <summary>True during the contact's first step, in which its details are recorded.</summary>
    public bool IsNew;

    /// <summary>The normals point toward A.</summary>
    public readonly List<ContactPoint> Contacts = [];

    /// <summary>Velocity of B relative to A before the impact.</summary>
    public Vector3 RelativeVelocity;

    /// <summary>Impulse on A, in N·s.</summary>
    public Vector3 Impulse;

    readonly List<(ulong, ulong)> shapes = [];

    public bool IsAsleep => BodyA is not { IsSleeping: false } && BodyB is not { IsSleeping: false };

    public void Begin(Collider a, Collider b)
    {
        A = a;
        B = b;
        BodyA = a.Owner;
        BodyB = b.Owner;
        IsNew = true;
        SeenStep = -1;
    }

    public void EndFirstStep()
    {
        IsNew = false;
        RelativeVelocity = Vector3.Zero;
        Impulse = Vector3.Zero;
        Contacts.Clear();
    }

    /// <summary>
    /// Records a pair of shapes that overlap in this step. There can be several pairs, because a mesh consists of many shapes.
    /// </summary>
    public void RecordOverlap(int step, RigidBodyShape one, RigidBodyShape other)
    {
        if (SeenStep != step)
            shapes.Clear();
        SeenStep = step;
        shapes.Add(one.ShapeId < other.ShapeId ? (one.ShapeId, other.ShapeId) : (other.ShapeId, one.ShapeId));
    }

    public void Note(Vector3 point, Vector3 normal)
    {
        if (Contacts.Count == 0)
            RelativeVelocity = VelocityAt(B, point) - VelocityAt(A, point);
        Contacts.Add(new(point, normal));
    }

    public bool HasContacts(World world)
    {
        foreach (var (one, other) in shapes)
            if (world.GetArbiter(one, other, out _))
                return true;
        return false;
    }

    public void RemoveContacts(World world)
    {
        foreach (var (one, other) in shapes)
            if (world.GetArbiter(one, other, out var arbiter))
                world.Remove(arbiter);
    }

    static Vector3 VelocityAt(Collider collider, Vector3 point)
    {
        ref var data = ref collider.Frame!.Data;
        return data.Velocity + JVector.Cross(data.AngularVelocity, (JVector)point - data.Position);
    }

    public void AddImpulses(World world)
    {
        for (var i = 0; i < shapes.Count; i++)
            if (world.GetArbiter(shapes[i].Item1, shapes[i].Item2, out var arbiter))
                Impulse += Contacts[i].Normal * ImpulseOf(arbiter.Handle.Data);
    }

    /// <summary>
    /// Returns the sum of the impulses of all contacts. Unused slots still hold values of earlier contacts, so they are left out.
    /// </summary>
    static float ImpulseOf(in ContactData data)
    {
        var used = data.UsageMask;
        return ((used & ContactData.MaskContact0) != 0 ? data.Contact0.Impulse : 0f)
            + ((used & ContactData.MaskContact1) != 0 ? data.Contact1.Impulse : 0f)
            + ((used & ContactData.MaskContact2) != 0 ? data.Contact2.Impulse : 0f)
            + ((used & ContactData.MaskContact3) != 0 ? data.Contact3.Impulse : 0f);
    }

    /// <summary>Drops all references until the next use.</summary>
    public void Forget()
    {
        A = null!;
        B = null!;
        BodyA = null;
        BodyB = null;
    }
}
