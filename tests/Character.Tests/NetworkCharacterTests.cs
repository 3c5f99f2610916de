using System.Numerics;

namespace ZarnCharacter.Tests;

/// <summary>A host and a guest. The guest's copies of all objects are in the same scene.</summary>
public class NetworkCharacterTests
{
    const string Template = "Figures/Walker";

    sealed class Manager : NetworkManager;

    sealed class Match : IDisposable
    {
        public readonly TestGround Ground = new();
        public readonly Manager Host = new SceneObject("Host").AddComponent<Manager>();
        public readonly Manager Guest = new SceneObject("Guest").AddComponent<Manager>();

        public Match()
        {
            // Copies stand in the same place as their originals.
            Physics.SetLayersCollide(Layers.Character, Layers.Character, false);
            Ground.Game.Assets.Register(Template, static () => Make("Copy"));
            Host.StartHost();
            Ground.Frames(5);
            Guest.Dial = _ =>
            {
                var (serverEnd, clientEnd) = LocalLine.Make();
                Host.Server.Accept(serverEnd);
                return clientEnd;
            };
            Guest.StartClient();
            Ground.Frames(5);
        }

        /// <summary>Spawns a character for the host's own client (0) or for the guest (1).</summary>
        public CharacterMotor Spawn(int player, Vector3 position)
        {
            var figure = Make("Walker");
            figure.Transform.Position = position;
            Host.Server.SetPlayer(Host.Server.Connections[player], figure);
            Ground.Frames(6);
            return figure.GetComponent<CharacterMotor>()!;
        }

        public CharacterMotor CopyOf(CharacterMotor motor) =>
            Guest.Client.Spawned[motor.GetComponent<NetworkIdentity>()!.NetId].GetComponent<CharacterMotor>()!;

        public void Dispose() => Ground.Dispose();
    }

    static SceneObject Make(string name)
    {
        var motor = TestGround.Add(name, new(0f, 0f, 0f), setUp: motor =>
        {
            motor.SceneObject.AddComponent<NetworkIdentity>(i => i.Template = Template);
            motor.SceneObject.AddComponent<NetworkTransform>();
            motor.SceneObject.AddComponent<NetworkRootMotion>();
        });
        var gun = TestGround.Arm(motor);
        gun.Bullet = Game.Current.Scenes.MakeTemplate("Bullet", static root => root.AddComponent<Projectile>());
        motor.Weapons = [motor.Weapon];
        return motor.SceneObject;
    }

    static void Fire(CharacterMotor motor, Vector3 target, bool isHeld)
    {
        motor.SetBodyTarget(target);
        motor.SetAimTarget(target);
        if (isHeld)
            motor.InputFire();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Every_machine_sees_each_shot_once(int player)
    {
        using var match = new Match();
        var onServer = match.Spawn(player, Vector3.Zero);
        var copy = match.CopyOf(onServer);
        var (driven, seen) = player == 0 ? (onServer, copy) : (copy, onServer);
        match.Ground.Seconds(1f);
        Assert.Equal((true, false), (driven.IsControlledHere, seen.IsControlledHere));
        var (fired, clicks, shown) = (0, 0, 0);
        driven.EquippedWeapon.Gun!.Fired.AddListener(() => fired++);
        driven.EquippedWeapon.Gun.EmptyFire.AddListener(() => clicks++);
        seen.EquippedWeapon.Gun!.Fired.AddListener(() => shown++);
        EmptyMagazine();
        Assert.Equal((10, 1, 10), (fired, clicks, shown));
        driven.InputReload();
        match.Ground.Seconds(2.5f);
        EmptyMagazine();
        Assert.Equal((20, 2, 20), (fired, clicks, shown));

        void EmptyMagazine()
        {
            var before = clicks;
            for (var i = 0; i < 150 && clicks == before; i++)
            {
                Fire(driven, new(10f, 1.4f, 10f), isHeld: true);
                match.Ground.Frame();
            }
            match.Ground.Seconds(0.3f);
        }
    }

    [Fact]
    public void The_server_limits_a_guests_rate_of_fire_and_ammunition()
    {
        using var match = new Match();
        var onServer = match.Spawn(1, Vector3.Zero);
        match.Ground.Seconds(1f);
        var (gun, shown) = (match.CopyOf(onServer).EquippedWeapon.Gun!, 0);
        onServer.EquippedWeapon.Gun!.Fired.AddListener(() => shown++);
        for (var i = 0; i < 50; i++)
            gun.CmdShoot();
        match.Ground.Frames(5);
        Assert.InRange(shown, 1, 8); // The gun fires seven shots per second.
        for (var i = 0; i < 50; i++)
        {
            gun.CmdShoot();
            match.Ground.Seconds(0.1f);
        }
        Assert.Equal(10, shown);
    }

    /// <summary>
    /// Other players appear wherever their game says they are, whatever is in the way. A modified game might walk through cars.
    /// </summary>
    [Fact]
    public void Remote_characters_push_no_cars()
    {
        using var match = new Match();
        var walker = match.Spawn(0, new(7f, 0f, 0f));
        match.Ground.Seconds(2f); // New characters don't collide with anything at first.
        (walker.GetComponent<CapsuleCollider>()!.Enabled, walker.GetComponent<RigidBody>()!.IsKinematic) = (false, true);
        var car = new SceneObject("Car") { Layer = Layers.Vehicles };
        car.Transform.Position = new(10f, 0.9f, 0f);
        car.AddComponent<BoxCollider>(static c => c.Size = new(2f, 1.4f, 4.4f));
        var body = car.AddComponent<RigidBody>(static b => (b.Mass, b.UseGravity) = (1200f, false));
        for (var frame = 0; frame < 120; frame++)
        {
            walker.Transform.Position += new Vector3(0.05f, 0f, 0f);
            match.Ground.Frame();
            Assert.True(body.Velocity.Length() < 0.01f, $"{body.Velocity} in frame {frame}");
        }
        Assert.InRange(match.CopyOf(walker).Transform.Position.X, 12f, 14f);
    }

    [Fact]
    public void Other_machines_see_walking_crouching_and_aiming()
    {
        using var match = new Match();
        var walker = match.Spawn(0, Vector3.Zero);
        var copy = match.CopyOf(walker);
        for (var i = 0; i < 90; i++)
        {
            Fire(walker, walker.Transform.Position + new Vector3(0f, 1.4f, 20f), isHeld: false);
            walker.InputAim();
            walker.InputCrouch();
            walker.InputMovement(new(Vector3.UnitX, 0.5f));
            match.Ground.Frame();
        }
        var animator = copy.GetComponent<Animator>()!;
        Assert.InRange(Vector3.Distance(copy.Transform.Position, walker.Transform.Position), 0f, 0.5f);
        Assert.Equal(Pace.Crouched, animator.GetFloat(MotionNames.MovementX), 0.15f);
        Assert.Equal((true, true), (copy.IsCrouching, animator.GetFloat(MotionNames.IdleToAim) > 0.9f));
        Assert.InRange(animator.GetFloat(MotionNames.CrouchToStand), 0f, 0.1f);
        match.Ground.Seconds(1f);
        Assert.Equal(0f, animator.GetFloat(MotionNames.MovementX), 0.05f);
        Assert.False(copy.IsCrouching);
    }

    /// <summary>
    /// A remote character is shown with a short delay, so the news of a jump arrives before the pose in which it starts. The copy must not
    /// jump while still on the ground, or land in midair.
    /// </summary>
    [Fact]
    public void A_remote_jump_starts_when_the_character_leaves_the_ground()
    {
        using var match = new Match();
        var walker = match.Spawn(0, Vector3.Zero);
        var copy = match.CopyOf(walker);
        match.Ground.Seconds(1f);
        walker.InputJump(0f, 0f);
        var (highest, wrong) = (0f, 0);
        for (var i = 0; i < 120; i++)
        {
            match.Ground.Frame();
            var height = copy.Transform.Position.Y;
            highest = MathF.Max(highest, height);
            if (copy.IsGrounded != height < 0.1f)
                wrong++;
        }
        Assert.True(highest > 0.5f);
        Assert.InRange(wrong, 0, 4);
    }

    [Fact]
    public void The_server_corrects_a_guests_health()
    {
        using var match = new Match();
        var walker = match.Spawn(0, Vector3.Zero);
        var (there, here) = (CharacterHealth.Get(walker.SceneObject)!, CharacterHealth.Get(match.CopyOf(walker).SceneObject)!);
        match.Ground.Frames(5);
        here.Deal(200f);
        Assert.Equal((true, 100f), (match.CopyOf(walker).IsAlive, there.Health));
        Assert.InRange(here.Health, 0f, 1f);
        match.Ground.Seconds(1.2f);
        Assert.Equal(100f, here.Health);
        there.Deal(30f);
        match.Ground.Frames(5);
        Assert.Equal(70f, here.Health);
        there.Deal(70f);
        match.Ground.Frames(5);
        Assert.False(match.CopyOf(walker).IsAlive);
        there.Heal(100f);
        match.Ground.Frames(5);
        Assert.Equal((100f, true), (here.Health, match.CopyOf(walker).IsAlive));
    }
}
