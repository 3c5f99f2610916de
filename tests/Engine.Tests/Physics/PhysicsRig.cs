using System.Numerics;

namespace EngineTests;

/// <summary>Helpers for physics tests.</summary>
static class PhysicsRig
{
    public const float Step = 0.02f;

    public static void Run(this TestGame test, float seconds, Action? each = null)
    {
        for (var i = 0; i < (int)MathF.Round(seconds / Step); i++)
        {
            test.Game.Frame(Step);
            each?.Invoke();
        }
    }

    public static BoxCollider Box(string name, Vector3 position, Vector3 size, Transform? parent = null)
    {
        var box = new SceneObject(name, parent);
        if (parent is null)
            box.Transform.Position = position;
        else
            box.Transform.LocalPosition = position;
        return box.AddComponent<BoxCollider>(c => c.Size = size);
    }

    public static BoxCollider Ground() => Box("Ground", new(0f, -0.5f, 0f), new(200f, 1f, 200f));

    public static RigidBody Body(string name, Vector3 position, Vector3? size = null, float mass = 10f)
    {
        var body = Box(name, position, size ?? Vector3.One).SceneObject.AddComponent<RigidBody>(b => b.Mass = mass);
        body.AngularDamping = 0f;
        return body;
    }
}

/// <summary>Records the trigger and collision calls that it gets.</summary>
sealed class CallRecorder : Component
{
    public List<string> Lines { get; } = [];
    public Action<Collider>? WhenEntered;
    public (Vector3 Speed, Vector3 Impulse, ContactPoint First) Hit;

    protected override void OnTriggerEnter(Collider other)
    {
        Lines.Add($"in {other.Name}");
        WhenEntered?.Invoke(other);
    }

    protected override void OnTriggerExit(Collider other) => Lines.Add($"out {other.Name}");

    protected override void OnCollisionEnter(Collision collision)
    {
        Lines.Add($"hit {collision.OtherCollider.Name}");
        Hit = (collision.RelativeVelocity, collision.Impulse, collision.Contacts[0]);
    }

    protected override void OnCollisionExit(Collision collision) => Lines.Add($"free of {collision.OtherCollider.Name}");
}
