namespace Rigwork.AI;

/// <summary>Pushes a car of the scenery straight on and turns its wheels with it.</summary>
public sealed class WheelRotater : Component
{
    const float UsualRadius = 0.3f;

    public Transform?[] wheels = [];

    /// <summary>Metres.</summary>
    public float wheelRadius = UsualRadius;

    /// <summary>In each wheel's own frame.</summary>
    public Vector3 wheelAxis = Vector3.UnitX;
    public bool invertDirection;

    /// <summary>Metres in a physics step.</summary>
    public float speed;

    [Runtime]
    Vector3 lastPosition;

    protected override void OnStart()
    {
        if (wheelRadius <= 0f)
            wheelRadius = UsualRadius;
        lastPosition = Transform.Position;
    }

    protected override void OnPhysicsStep() => Transform.Position += Transform.Forward * speed;

    protected override void OnLateFrame()
    {
        var turn = Vector3.Dot(Transform.Position - lastPosition, Transform.Forward) / wheelRadius;
        lastPosition = Transform.Position;
        if (wheelAxis == default)
            return;
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(wheelAxis), invertDirection ? turn : -turn);
        foreach (var wheel in wheels)
            if (wheel)
                wheel.LocalRotation *= rotation;
    }
}
