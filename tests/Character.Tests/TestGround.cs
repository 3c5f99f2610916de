using System.Numerics;

namespace ZarnCharacter.Tests;

/// <summary>A character on a bare floor, to which tests add obstacles. There are no animations, so the motor does its own timing.</summary>
sealed class TestGround : TestGame
{
    readonly float frame;

    public TestGround(float frameSeconds = FrameSeconds)
        : base(frameSeconds: frameSeconds)
    {
        frame = frameSeconds;
        Box(new(0f, -0.5f, 0f), new(100f, 1f, 100f));
        Motor = Add("Walker", Vector3.Zero);
    }

    public CharacterMotor Motor { get; }
    public Vector3 Position => Motor.Transform.Position;

    public static SceneObject Box(Vector3 center, Vector3 size, float turn = 0f, float pitch = 0f)
    {
        var box = new SceneObject("Box") { Layer = Layers.Ground };
        box.Transform.SetPositionAndRotation(center, Rotations.FromEuler(pitch, turn, 0f));
        box.AddComponent<BoxCollider>(b => b.Size = size);
        return box;
    }

    /// <summary>Creates a wall along with its cover.</summary>
    public static Cover Wall(Vector3 foot, Vector3 size, float turn = 0f)
    {
        Box(foot + new Vector3(0f, size.Y / 2f, 0f), size, turn);
        var cover = new SceneObject("Cover");
        cover.Transform.SetPositionAndRotation(foot + new Vector3(0f, size.Y / 2f, 0f), Rotations.FromEuler(0f, turn, 0f));
        return Cover.Add(cover, size);
    }

    public static CharacterMotor Add(string name, Vector3 position, int side = 0, Action<CharacterMotor>? setUp = null)
    {
        var figure = new SceneObject(name) { Layer = Layers.Character };
        figure.Transform.Position = position;
        figure.AddComponent<RigidBody>(b => b.Mass = 75f);
        figure.AddComponent<CapsuleCollider>(c => (c.Radius, c.Height, c.Center) = (0.25f, 1.45f, 1.075f * Vector3.UnitY));
        figure.AddComponent<Animator>();
        figure.AddComponent<CharacterHealth>();
        var motor = figure.AddComponent(setUp);
        figure.AddComponent<Actor>(a => a.Side = side);
        return motor;
    }

    /// <summary>Puts a gun into the character's hands, with the muzzle in front of the shoulders.</summary>
    public static Gun Arm(CharacterMotor motor, Action<Gun>? setUp = null)
    {
        var item = new SceneObject("Gun", motor.Transform);
        item.Transform.LocalPosition = new(0.1f, 1.4f, 0.5f);
        var gun = item.AddComponent<Gun>(g =>
        {
            g.Recoil.BaseBloom = 0f;
            g.Recoil.MaxBloom = 0f;
            setUp?.Invoke(g);
        });
        motor.Weapon = new() { RightItem = item };
        motor.IsEquipped = true;
        return gun;
    }

    public void Aim(Vector3 target, Action<CharacterMotor>? also = null) => Aim(Motor, target, also);

    static void Aim(CharacterMotor motor, Vector3 target, Action<CharacterMotor>? also)
    {
        motor.SetBodyTarget(target);
        motor.SetAimTarget(target);
        also?.Invoke(motor);
    }

    /// <summary>Repeats the same input in every frame.</summary>
    public void Drive(float seconds, Action<CharacterMotor> input)
    {
        for (var left = seconds; left > 1e-4f; left -= frame)
        {
            input(Motor);
            Frame();
        }
    }

    public void Walk(float seconds, Vector3 direction, float magnitude = 1f) =>
        Drive(seconds, motor => motor.InputMovement(new(direction, magnitude)));
}
