using System.Diagnostics;
using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures the cost of thirty characters that walk, aim, and fire, by comparing the same yard with the characters switched on and off.
/// </summary>
static class FootCrowd
{
    const int People = 30;
    const int WarmUpFrames = 600;
    const int Frames = 600;
    const int Rounds = 3;
    const string Scene = "foot-crowd";

    public static IEnumerable<(string Name, JsonNode Value)> Measure(Game game)
    {
        List<CharacterMotor> crowd = [];
        game.Scenes.Register(new SceneDefinition(Scene, () =>
            {
                YardScene.Build();
                crowd.Clear();
                for (var i = 0; i < People; i++)
                {
                    var motor = Walkers.Place(DriverLook.Stranger(i), new(i % 6 * 5f - 12f, 0f, i / 6 * 5f - 12f), i * 40f, side: i % 2);
                    motor.Weapon = Armory.Pistol(motor.GetComponentInChildren<Body>(includeInactive: true)!);
                    motor.Weapon.Gun!.AutoReload = true;
                    motor.SceneObject.AddComponent<Marcher>();
                    crowd.Add(motor);
                }
            }));
        game.Scenes.Load(Scene);
        Run(game, WarmUpFrames);
        var (with, without, bytes) = (double.MaxValue, double.MaxValue, long.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            with = Math.Min(with, Run(game, Frames));
            bytes = Math.Min(bytes, GC.GetAllocatedBytesForCurrentThread() - before);
            foreach (var motor in crowd)
                motor.SceneObject.SetActive(false);
            Run(game, 5);
            without = Math.Min(without, Run(game, Frames));
            foreach (var motor in crowd)
                motor.SceneObject.SetActive(true);
            Run(game, 60);
        }
        yield return ("thirtyWalkersMsPerFrame", Math.Round(with - without, 3));
        yield return ("bytesPerFrame", bytes / Frames);
    }

    /// <summary>Returns the milliseconds per frame.</summary>
    static double Run(Game game, int frames)
    {
        var start = Stopwatch.GetTimestamp();
        game.Play(frames * ScriptPlayer.FrameSeconds);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;
    }

    /// <summary>Walks in circles, and aims and fires half of the time.</summary>
    sealed class Marcher : Component
    {
        [Runtime]
        Actor actor = null!;

        [Runtime]
        float angle;

        protected override void OnStart() => (actor, angle) = (GetComponent<Actor>()!, Transform.EulerAngles.Y);

        protected override void OnFrame()
        {
            angle += 50f * Time.Delta;
            var ahead = Util.HorizontalVector(angle);
            actor.InputMovement(new(ahead, 0.5f));
            if (angle % 180f < 90f)
            {
                actor.InputAim(Transform.Position + ahead * 20f + Vector3.UnitY);
                actor.InputFireAvoidFriendly();
            }
            else
                actor.InputLook(Transform.Position + ahead * 20f);
        }
    }
}
