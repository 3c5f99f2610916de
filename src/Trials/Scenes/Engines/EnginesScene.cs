/*
 * Sets up the floor, camera, listener and user interface around an EngineBench, which does the
 * timing itself. A button in the list calls Take, which restarts the clock, and the bench then
 * goes on in turn from that engine. The toggle calls SynthesizerBench.Switch, which silences the
 * cars' sound effects and plays the same engine speed and load through the synthesizer. The bench
 * is created first because the synthesizer and the readout both get the current car from it.
 */
using System.Numerics;
using Rigwork.Base;

namespace ZarnTrials;

/// <summary>
/// A test bench for engine sounds. Each engine in turn idles, revs up, and drops back to idle. The list selects an engine.
/// </summary>
static class EnginesScene
{
    public static readonly SceneDefinition Definition = new("engines", Build);

    static void Build()
    {
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        var ground = new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (
                new Solids().Floor(default, 60f, 60f).Build(),
                new Material("Ground") { Color = new(0.3f, 0.33f, 0.37f) }
            )
        );
        // The box is 1 m thick and centered 0.5 m down, so its top is level with the visible floor
        // at y = 0.
        ground.SceneObject.AddComponent<BoxCollider>(c => (c.Center, c.Size) = (new(0f, -0.5f, 0f), new(60f, 1f, 60f)));
        ground.SceneObject.SetGround(Ground.Asphalt);

        var camera = new SceneObject("Camera")
        {
            Tag = "MainCamera",
            Transform = { Position = new(3.6f, 1.9f, -5.4f), EulerAngles = new(12f, -38f, 0f) },
        };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Depth) = (50f, 1f));
        // The listener is apart from the camera, much closer to the car at the origin. It has the
        // same yaw, so left and right in the sound match the picture.
        new SceneObject("Ears")
        {
            Transform = { Position = new(1.2f, 1.2f, -1.6f), EulerAngles = new(0f, -38f, 0f) },
        }.AddComponent<AudioListener>();
        var bench = new SceneObject("Bench").AddComponent<EngineBench>();
        BuildList(bench, bench.SceneObject.AddComponent<SynthesizerBench>(s => s.Cars = bench));
        // Goes through bench.Car on each call, because a vehicle captured here would be destroyed
        // at the next change of engine.
        Readout.Add(() => $"{bench.Car.Engine!.Name}\n{bench.Car.Stats.engineRPM:0} RPM\n{Game.Current.Sound.VoiceCount} voices");
    }

    static void BuildList(EngineBench bench, SynthesizerBench synthesizer)
    {
        var engines = ToolkitBehaviour.Settings.Engines;
        var panel = Kit.Panel(Kit.Canvas("Engines"), "Engines").Sized(520f, 940f).At(1f, 0.5f, -Sizes.Edge);
        var rows = Kit.List(panel, gap: 6f).FillingAll(Sizes.Margin).Content!;
        // Switch ignores the toggle's value and flips a state of its own that starts as off, so it
        // must run exactly once for each change.
        Kit.ToggleRow(rows, "Synthesizer").OnValueChanged.AddListener(_ => synthesizer.Switch());
        for (var i = 0; i < engines.Length; i++)
        {
            // A copy for each button. The lambdas capture variables, not values, and a shared i
            // would equal engines.Length by the time of a click.
            var engine = i;
            Kit.Button(rows, engines[i].Name, ButtonStyle.Quiet).Calls(() => bench.Take(engine));
        }
    }
}
