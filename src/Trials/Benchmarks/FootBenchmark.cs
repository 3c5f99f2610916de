using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures how quickly a character on foot responds to keys and mouse, at three frame rates, and what thirty characters cost.
/// </summary>
static class FootBenchmark
{
    const string Scene = "foot-benchmark";
    const float MaxWaitSeconds = 3f;

    public static readonly Benchmark Definition = new(
        "foot",
        "how quickly a character responds to the player, and what thirty of them cost; option: round or crowd for one part",
        Run
    )
    {
        RunOn = static (game, part) =>
            new(
                (part == "round" ? YardRound.Measure(game) : FootCrowd.Measure(game)).Select(static figure =>
                    KeyValuePair.Create<string, JsonNode?>(figure.Name, figure.Value)
                )
            ),
    };

    static JsonObject Run(Game game)
    {
        CharacterMotor walker = null!;
        game.Scenes.Register(new SceneDefinition(Scene, () => walker = YardScene.Build()));
        var figures = new JsonObject();
        foreach (var rate in (int[])[30, 60, 144])
        {
            game.Input.ReleaseAll();
            game.Scenes.Load(Scene);
            var hands = new Trial(game, () => walker, 1f / rate);
            foreach (var (name, value) in hands.Measure())
                figures[$"{name} at {rate}"] = Math.Round(value, 3);
        }
        foreach (var (name, value) in YardRound.Measure(game))
            figures[name] = value;
        foreach (var (name, value) in FootCrowd.Measure(game))
            figures[name] = value;
        return figures;
    }

    /// <summary>Measures the responses one after another, each from rest.</summary>
    sealed class Trial(Game game, Func<CharacterMotor> find, float frame)
    {
        CharacterMotor Walker => find();

        public IEnumerable<(string Name, float Value)> Measure()
        {
            Wait(1f);
            yield return ("keyToMovementMs", 1000f * Held(Key.W, () => Moved(0.001f)));
            yield return ("secondsToRun", Held(Key.W, () => Walker.Velocity.Length() >= 0.9f * Pace.Run));
            yield return ("run", Speed(Key.W));
            var (seconds, meters) = Stop();
            yield return ("secondsToStop", seconds);
            yield return ("metresToStop", meters);
            yield return ("sprint", Speed(Key.W, Key.LeftShift));
            yield return ("walk", WithHalfStick());
            Tap(Key.LeftCtrl);
            yield return ("crouched", Speed(Key.W));
            Tap(Key.LeftCtrl);
            yield return ("secondsToTurnRound", HalfTurn());
            yield return ("metresOfJump", Jump());
            yield return ("secondsToCover", Hide());
            yield return ("secondsToShot", Shoot());
            yield return ("secondsToArmsUp", RaiseArms());
            yield return ("framesFromMouseToPicture", Look());
        }

        void Frame()
        {
            game.Frame(frame);
            game.EndFrame();
        }

        void Wait(float seconds)
        {
            for (var left = seconds; left > 0f; left -= frame)
                Frame();
        }

        /// <summary>Runs whole frames until the condition holds or the time is up. Returns the elapsed seconds.</summary>
        float Until(Func<bool> holds)
        {
            var seconds = 0f;
            do
            {
                Frame();
                seconds += frame;
            } while (!holds() && seconds < MaxWaitSeconds);
            return seconds;
        }

        void Tap(Key key)
        {
            game.Input.Set(key, true);
            Frame();
            game.Input.Set(key, false);
            Frame();
        }

        /// <summary>Puts the character back at the start, at rest and looking ahead.</summary>
        void Rest()
        {
            game.Input.ReleaseAll();
            Wait(0.5f);
            Walker.Transform.SetPositionAndRotation(new(0f, 0f, -15f), Quaternion.Identity);
            Wait(0.5f);
            start = Walker.Transform.Position;
        }

        Vector3 start;

        bool Moved(float meters) => Vector3.Distance(Walker.Transform.Position, start) > meters;

        float Held(Key key, Func<bool> holds)
        {
            Rest();
            game.Input.Set(key, true);
            return Until(holds);
        }

        float Speed(params Key[] keys)
        {
            Rest();
            foreach (var key in keys)
                game.Input.Set(key, true);
            Wait(0.6f);
            return Walker.Velocity.Length();
        }

        float WithHalfStick()
        {
            Rest();
            var pad = game.Input.Connect("Trial");
            pad.Set(GamepadControl.South, 1f);
            Frame();
            pad.Set(GamepadControl.South, 0f);
            Wait(1.5f);
            pad.Set(GamepadControl.LeftStickUp, 0.5f);
            Wait(0.6f);
            game.Input.Disconnect(pad);
            return Walker.Velocity.Length();
        }

        (float Seconds, float Meters) Stop()
        {
            Held(Key.W, () => Walker.Velocity.Length() >= 0.99f * Pace.Run);
            game.Input.ReleaseAll();
            start = Walker.Transform.Position;
            var seconds = Until(() => Walker.Velocity.Length() < 0.1f * Pace.Run);
            Wait(0.3f);
            return (seconds, Vector3.Distance(start, Walker.Transform.Position));
        }

        float HalfTurn() => Held(Key.S, () => Vector3.Dot(Walker.Transform.Forward, -Vector3.UnitZ) > MathF.Cos(10f * MathF.PI / 180f));

        float Jump()
        {
            Held(Key.W, () => Walker.Velocity.Length() >= 0.99f * Pace.Run);
            start = Walker.Transform.Position;
            game.Input.Set(Key.Space, true);
            Until(() => !Walker.IsGrounded);
            Until(() => Walker.IsGrounded);
            return Vector3.Distance(start, Walker.Transform.Position);
        }

        /// <summary>Takes cover at a low wall, starting one meter away from it.</summary>
        float Hide()
        {
            Rest();
            Walker.Transform.Position = new(0f, 0f, -7.2f - 0.25f - 1f);
            Wait(0.3f);
            game.Input.Set(Key.Q, true);
            return Until(() => Walker.IsInCover && Walker.Transform.Position.Z > -7.2f - 0.25f - 0.12f);
        }

        float Shoot()
        {
            Rest();
            var gun = Walker.EquippedWeapon.Gun!;
            game.Input.Set(MouseButton.Left, true);
            return Until(() => gun.HasJustFired);
        }

        float RaiseArms()
        {
            Rest();
            game.Input.Set(MouseButton.Right, true);
            return Until(() => Walker.GetComponent<Animator>()!.GetFloat(MotionNames.IdleToAim) >= 1f);
        }

        float Look()
        {
            Rest();
            var before = Camera.Main!.Transform.Forward;
            game.Input.MovePointer(game.Input.PointerPosition + new Vector2(50f, 0f));
            return Until(() => Vector3.Distance(Camera.Main!.Transform.Forward, before) > 0.01f) / frame;
        }
    }
}
