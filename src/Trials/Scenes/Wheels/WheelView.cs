using System.Numerics;

namespace ZarnTrials;

/// <summary>Shows a wheel where it is, with its load as a blue line upward and its tire force as a red line along the ground.</summary>
public sealed class WheelView : Component
{
    const float MetersPerNewton = 1f / 4000f;

    [Authored]
    public WheelCollider Wheel = null!;
    LineRenderer load = null!;
    LineRenderer grip = null!;

    protected override void OnCreated()
    {
        load = Line(new(0.2f, 0.6f, 1f));
        grip = Line(new(1f, 0.25f, 0.15f));
    }

    protected override void OnLateFrame()
    {
        Wheel.GetWorldPose(out var position, out var rotation);
        Transform.SetPositionAndRotation(position, rotation);
        var touches = Wheel.GetGroundHit(out var hit);
        // Move the lines outward, where the car doesn't hide them.
        var outward = Wheel.Transform.Right * (MathF.Sign(Wheel.Transform.LocalPosition.X) * 0.2f);
        var point = position + outward - (touches ? hit.Normal * Wheel.Radius : default);
        Draw(load, point, hit.Normal * hit.Force);
        Draw(grip, point + new Vector3(0f, 0.03f, 0f), Wheel.TireForce);
    }

    static void Draw(LineRenderer line, Vector3 from, Vector3 force)
    {
        line.Points[0] = from;
        line.Points[1] = from + force * MetersPerNewton;
    }

    LineRenderer Line(Color color) =>
        new SceneObject("Force", Transform).AddComponent<LineRenderer>(l =>
        {
            l.StartColor = color;
            l.EndColor = color;
            l.StartWidth = 0.06f;
            l.EndWidth = 0.06f;
            l.CastsShadow = false;
            l.SharedMaterial = new Material("Force") { Kind = SurfaceKind.Unlit };
            l.Points.AddRange([default, default]);
        });
}
