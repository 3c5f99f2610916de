using System.Numerics;

namespace ZarnTrials;

/// <summary>A humming ball circles the listener. A panel changes the hum and plays the game's sounds.</summary>
static class SoundScene
{
    public static readonly SceneDefinition Definition = new("sound", Build);

    static void Build()
    {
        new SceneObject("Sun") { Transform = { EulerAngles = new(42f, -50f, 0f) } }.AddComponent<Light>(l => l.Intensity = 1.6f);
        var camera = new SceneObject("Camera")
        {
            Tag = "MainCamera",
            Transform = { Position = new(0f, 9f, -15f), EulerAngles = new(32f, 0f, 0f) },
        };
        camera.AddComponent<Camera>();
        Show("Ground", new Solids().Floor(default, 300f, 300f).Build(), new Material("Ground") { Color = new(0.3f, 0.33f, 0.37f) })
            .GetComponent<MeshRenderer>()!
            .CastsShadow = false;
        var head = Show(
            "Listener",
            new Solids().Sphere(new(0f, 1.6f, 0f), 0.5f).Build(),
            new Material("Listener") { Color = Palette.Text }
        );
        head.AddComponent<AudioListener>();
        var muffled = head.AddComponent<LowPassFilter>(f => (f.Cutoff, f.Enabled) = (700f, false));

        var ball = Show(
            "Ball",
            new Solids().Sphere(new(0f, 1f, 0f), 1f).Build(),
            new Material("Ball")
            {
                Kind = SurfaceKind.Paint,
                Color = Palette.Accent,
                Smoothness = 0.9f,
            }
        );
        var hum = ball.AddComponent<AudioSource>(s =>
        {
            s.Clip = GameSounds.Engine();
            s.Loops = true;
            s.PlaysOnStart = true;
            s.SpatialBlend = 1f;
            s.MinDistance = 3f;
            s.Volume = 0.5f;
        });
        ball.AddComponent<Circling>();
        BuildPanel(hum, muffled, ball);
    }

    static void BuildPanel(AudioSource hum, LowPassFilter muffled, SceneObject ball)
    {
        var panel = Kit.Panel(Kit.Canvas("Interface"), "Sound").Sized(720f, 950f).At(1f, 0.5f, -Sizes.Edge);
        var rows = Kit.Column(panel, "Rows", 8f, Sizes.Margin).Filling();
        Kit.Heading(rows, "Sound");
        Kit.SliderRow(rows, "Volume", hum.Volume, icon: Icons.SoundOn).OnValueChanged.AddListener(v => hum.Volume = v);
        Kit.SliderRow(rows, "Pitch", 1f, 0.5f, 2f, icon: Icons.Music).OnValueChanged.AddListener(v => hum.Pitch = v);
        Filter<LowPassFilter>("Low-pass", f => f.Cutoff = 500f);
        Filter<HighPassFilter>("High-pass", f => f.Cutoff = 900f);
        Filter<DistortionFilter>("Distortion", f => f.Level = 0.7f);
        Filter<ChorusFilter>("Chorus", f => (f.Depth, f.Mix) = (0.8f, 0.9f));
        Kit.ToggleRow(rows, "Muffled listener").OnValueChanged.AddListener(on => muffled.Enabled = on);

        var buttons = Kit.Grid(rows, 213f, Sizes.SmallButtonHeight, "Sounds", 8f, columns: 3).Sized(0f, 195f);
        var speaker = new SceneObject("Speaker").AddComponent<AudioSource>(s => s.Volume = 0.7f);
        foreach (
            var clip in (AudioClip[])
                [
                    GameSounds.Click(),
                    GameSounds.Popup(),
                    GameSounds.Card(),
                    GameSounds.CheckPoint(),
                    GameSounds.Upgrade(),
                    GameSounds.Finish(),
                    GameSounds.CellDoor(),
                    GameSounds.AlarmBell(),
                    GameSounds.Explosion(),
                ]
        )
            Kit.Button(buttons, clip.Name).Calls(() => speaker.PlayOnce(clip));

        void Filter<T>(string name, Action<T> setUp)
            where T : AudioFilter, new()
        {
            var filter = ball.AddComponent<T>(f =>
            {
                setUp(f);
                f.Enabled = false;
            });
            Kit.ToggleRow(rows, name).OnValueChanged.AddListener(on => filter.Enabled = on);
        }
    }

    static SceneObject Show(string name, Mesh mesh, Material material) =>
        new SceneObject(name)
            .AddComponent<MeshRenderer>(r =>
            {
                r.Mesh = mesh;
                r.SharedMaterial = material;
            })
            .SceneObject;

    sealed class Circling : Component
    {
        const float Radius = 9f;
        const float SecondsPerRound = 7f;

        protected override void OnFrame()
        {
            var (sin, cos) = MathF.SinCos(Time.Now * MathF.Tau / SecondsPerRound);
            Transform.Position = new(sin * Radius, 0f, cos * Radius);
        }
    }
}
