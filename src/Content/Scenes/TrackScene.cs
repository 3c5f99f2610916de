using System.Text;
using Rigwork.Core;
using ZarnEngine;

namespace ZarnContent;

/// <summary>A car on the proving ground: drive.</summary>
public static class TrackScene
{
    public static readonly SceneDefinition Definition = new("track", Build);

    static void Build()
    {
        var sun = new SceneObject("Sun");
        sun.Transform.LocalEulerAngles = new(42f, 28f, 0f);
        sun.AddComponent<Light>(l => (l.Intensity, l.Color) = (1.6f, new(1f, 0.96f, 0.88f)));
        ProvingGround.Build();

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far, c.Depth) = (60f, 2500f, 1f)); // over the toolkit's own
        var chase = camera.AddComponent<ChaseCamera>();
        camera.AddComponent<AudioListener>();
        var clock = new SceneObject("Lap clock").AddComponent<LapClock>(c => c.Line = ProvingGround.Line);
        Vehicle.raceCountDownCompleted = true;
        var driver = new SceneObject("Driver").AddComponent<TestDriver>(d => (d.Camera, d.Clock) = (chase, clock));
        Readout.Add(() => Read(driver, clock));
        OfferFigures(driver, clock);
    }

    static string Read(TestDriver driver, LapClock clock)
    {
        var stats = driver.Car.Stats;
        var text = new StringBuilder($"{stats.currentSpeed:F0} km/h   {driver.Car.CurrentGearToString}   {stats.engineRPM:F0} rpm");
        if (stats.isABSActive) text.Append("   ABS");
        if (stats.isTCSActive) text.Append("   TCS");
        if (stats.isESPActive) text.Append("   ESP");
        if (clock.Last > 0f) text.Append($"\nlap {clock.Last:F1} s, best {clock.Best:F1} s");
        text.Append("\n<size=22>arrows or WASD, space: handbrake, shift: nitrous, R: reset, 1 to 9: another car</size>");
        return text.ToString();
    }

    static void OfferFigures(TestDriver driver, LapClock clock)
    {
        var figures = Game.Current.Figures;
        figures.Offer("speedKmh", driver, () => driver.Car.Stats.currentSpeed);
        figures.Offer("rpm", driver, () => driver.Car.Stats.engineRPM);
        figures.Offer("laps", driver, () => clock.Laps);
        figures.Offer("lapSeconds", driver, () => clock.Last);
        figures.Offer("progress", driver, () => clock.Progress);
        figures.Offer("beside", driver, () => clock.Beside);
    }
}
