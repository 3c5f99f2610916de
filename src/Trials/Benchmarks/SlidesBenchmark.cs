using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Rigwork.Core;
using Rigwork.VFX;

namespace ZarnTrials;

/// <summary>
/// Lets four cars slide again and again, to check that marks, smoke and sounds don't pile up. Measures after the first minute and after the
/// last, and draws nothing in between. The argument is the number of minutes.
/// </summary>
static class SlidesBenchmark
{
    const int FramesOfMinute = 3600;

    /// <summary>Distance between the cars, in meters.</summary>
    const float CarSpacing = 30f;

    public static readonly Benchmark Definition = new("slides", "four cars that drift for ten minutes; option: minutes", static game =>
        Run(game, 10)
    )
    {
        NeedsWindow = true,
        RunOn = static (game, minutes) => Run(game, int.Parse(minutes, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int minutes)
    {
        // Request samples like a sound card: sounds are generated only after that.
        game.Sound.Fill(new float[512]);
        game.Scenes.Register(new SceneDefinition("slides-benchmark", Build));
        game.Scenes.Load("slides-benchmark");
        var window = game.Window;
        var results = new JsonObject();
        for (var minute = 1; minute <= minutes; minute++)
        {
            game.Window = null;
            for (var i = 0; i < FramesOfMinute; i++)
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            game.Window = window;
            if (minute != 1 && minute != minutes)
                continue;
            var speed = PictureSpeed.Measure(game);
            speed.Remove("heaviest");
            speed["marks"] = SceneObject.FindAll<VehicleWheelMark>().Length;
            speed["particles"] = SceneObject.FindAll<ParticleSystem>().Sum(static p => p.ParticleCount);
            speed["sources"] = SceneObject.FindAll<AudioSource>(includeInactive: true).Length;
            speed["voices"] = game.Sound.VoiceCount;
            speed["memoryMB"] = Math.Round(GC.GetTotalMemory(forceFullCollection: true) / 1048576.0, 1);
            results[$"minute {minute}"] = speed;
        }
        return results;
    }

    static void Build()
    {
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        var ground = new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (
                new Solids().Floor(default, 160f, 160f).Build(),
                new Material("Ground") { Color = new(0.3f, 0.32f, 0.35f) }
            )
        );
        ground.SceneObject.AddComponent<BoxCollider>(c => (c.Center, c.Size) = (new(0f, -0.5f, 0f), new(160f, 1f, 160f)));
        ground.SceneObject.SetGround(Ground.Asphalt);
        new SceneObject("Camera") { Tag = "MainCamera", Transform = { Position = new(0f, 20f, -50f), EulerAngles = new(25f, 0f, 0f) } }
            .AddComponent<Camera>(c => (c.FieldOfView, c.Depth) = (52f, 5f))
            .SceneObject.AddComponent<AudioListener>();
        for (var i = 0; i < 4; i++)
        {
            var position = new Vector3((i % 2 - 0.5f) * CarSpacing, 0.2f, (i / 2 - 0.5f) * CarSpacing);
            CarFactory.Build(CarDesigns.All[9 + i], position).SceneObject.AddComponent<Slider>(s => s.Place = position);
        }
    }

    /// <summary>Throws the car into a slide, again and again.</summary>
    sealed class Slider : Component
    {
        const float Seconds = 3f;
        const float Speed = 19f;

        [Runtime]
        public Vector3 Place;

        [Runtime]
        Vehicle car = null!;

        [Runtime]
        float left;

        protected override void OnCreated()
        {
            car = GetComponent<Vehicle>()!;
            Vehicle.InputsAccess.SetOverrideInputs(car, true);
            car.RunEngine();
        }

        protected override void OnFrame()
        {
            left -= Time.Delta;
            if (left <= 0f)
                Throw();
            Vehicle.InputsAccess.SetSteeringWheel(car, 1f);
            Vehicle.InputsAccess.SetFuelPedal(car, 1f);
            Vehicle.InputsAccess.SetHandbrake(car, left > Seconds / 2f ? 1f : 0f);
        }

        void Throw()
        {
            left = Seconds;
            var rotation = Rotations.FromEuler(0f, Game.Random.NextSingle() * 360f, 0f);
            car.Transform.SetPositionAndRotation(Place, rotation);
            car.Rigidbody!.Velocity = Vector3.Transform(new(0f, 0f, Speed), rotation);
            car.Rigidbody.AngularVelocity = default;
        }
    }
}
