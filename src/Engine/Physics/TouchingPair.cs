using System.Numerics;
using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>Two colliders that touch; used again and again.</summary>
sealed class TouchingPair
{
    public Collider A = null!,
        B = null!;
    public RigidBody? BodyA,
        BodyB;
    public int SeenStep;

    /// <summary>In its first step, when everything about it is noted down.</summary>
    public bool IsNew;

    /// <summary>Normals point towards A.</summary>
    public readonly List<ContactPoint> Contacts = [];

    /// <summary>The velocity of B, seen from A, before they bounced.</summary>
    public Vector3 RelativeVelocity;

    /// <summary>On A, N·s.</summary>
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
        (RelativeVelocity, Impulse) = (Vector3.Zero, Vector3.Zero);
        Contacts.Clear();
    }

    /// <summary>The shapes that overlap in this step; a mesh has many.</summary>
    public void See(int step, RigidBodyShape one, RigidBodyShape other)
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

    /// <summary>The sum of its contacts' blows. Places without a contact still hold what an earlier touch has left there.</summary>
    static float ImpulseOf(in ContactData data)
    {
        var used = data.UsageMask;
        return ((used & ContactData.MaskContact0) != 0 ? data.Contact0.Impulse : 0f)
            + ((used & ContactData.MaskContact1) != 0 ? data.Contact1.Impulse : 0f)
            + ((used & ContactData.MaskContact2) != 0 ? data.Contact2.Impulse : 0f)
            + ((used & ContactData.MaskContact3) != 0 ? data.Contact3.Impulse : 0f);
    }

    /// <summary>Holds on to nothing while it waits for its next use.</summary>
    public void Forget()
    {
        A = null!;
        B = null!;
        BodyA = null;
        BodyB = null;
    }
}
