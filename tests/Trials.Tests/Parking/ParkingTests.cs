using System.Numerics;
using Rigwork.Base;
using Rigwork.Core;

namespace TrialsTests;

public class ParkingTests
{
    [Fact]
    public void Every_parking_level_can_be_done_in_half_its_time()
    {
        using var game = new SceneGame("parking-watch");
        var levels = ParkModeManager.Instance!;
        List<string> faults = [];
        for (var level = 0; level < levels.parkClass.Length; level++)
        {
            if (level > 0)
                Enter(game, level);
            var name = levels.parkClass[level].parkobject!.Name;
            Assert.True(game.Until(() => levels.started, 15f), $"{name} doesn't start.");
            var limit = levels.parkPrefab!.parkClass.parkTime;
            game.Until(() => !levels.started, limit + 1f);
            // One scratch between the pillars is acceptable.
            if (game.Figure("result") != 1 || levels.totalTime > limit / 2f || levels.crashCount > 1)
                faults.Add(
                    $"{name}: result {game.Figure("result")} after {levels.totalTime} of {limit} s, {levels.crashCount} crashes, "
                        + $"{string.Join(", ", levels.parkPrefab!.parkClass.parkWall.Where(w => w.collided).Select(w => w.Name))} touched, "
                        + $"{levels.carGo!.Transform.Position}, {levels.carGo.Transform.EulerAngles.Y} degrees"
                );
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_car_on_the_edge_of_its_bay_is_not_parked_and_the_edge_lights_up()
    {
        using var game = new SceneGame("parking");
        var levels = ParkModeManager.Instance!;
        Assert.True(game.Until(() => levels.started, 15f));
        var (car, bay) = (levels.carGo!, levels.parkPrefab!.parkClass.parkCenterCollider!.Transform.Parent!);
        game.Game.Input.Set(Key.Space, true);

        Put(0.8f); // One wheel and the side of the body are on the right edge.
        game.Seconds(10f);
        Assert.Equal((0.0, true), (game.Figure("result"), levels.started));
        Assert.Contains(levels.parkPrefab.parkClass.parkWall, wall => wall.collided && wall.GetComponent<MeshRenderer>()!.Enabled);

        Put(0.4f); // The bay is 0.9 m wider than the car, so it just fits.
        game.Seconds(1f);
        Assert.Equal((1.0, false), (game.Figure("result"), levels.started));
        Events.GamePlay.CrashPark.Call();
        Assert.Equal(0, levels.crashCount);

        void Put(float offset) => car.Transform.SetPositionAndRotation(bay.TransformPoint(new(offset, 0.05f, 0f)), bay.Rotation);
    }

    /// <summary>A car that has driven through its bay has the arrow between itself and the camera.</summary>
    [Fact]
    public void The_arrow_above_the_bay_never_hides_the_car()
    {
        using var game = new SceneGame("parking");
        var levels = ParkModeManager.Instance!;
        Assert.True(game.Until(() => levels.started, 15f));
        var (car, bay) = (levels.carGo!, levels.parkPrefab!.parkClass.parkCenterCollider!.Transform.Parent!);
        var arrow = SceneObject.FindFirst<LeadingArrow>()!;
        Assert.InRange(arrow.Transform.LocalScale.X, 1f, 3f);
        game.Game.Input.Set(Key.Space, true);
        for (var ahead = 4f; ahead < 8f; ahead += 0.1f)
        {
            car.Transform.SetPositionAndRotation(bay.TransformPoint(new(0f, 0.05f, ahead)), bay.Rotation);
            game.Seconds(0.3f);
            var camera = ToolkitBehaviour.Follower!.View!;
            var distance = camera.WorldToScreen(arrow.Transform.Position).Z;
            if (distance > camera.Near)
                Assert.InRange(arrow.Transform.LocalScale.X / distance, 0f, 0.03f);
        }
    }

    /// <summary>Nothing counts while a new car settles, but the player may drive off at once.</summary>
    [Fact]
    public void A_crash_counts_as_soon_as_the_player_drives()
    {
        using var game = new SceneGame("parking");
        var levels = ParkModeManager.Instance!;
        Assert.True(game.Until(() => levels.started, 15f));
        var car = levels.carGo!;
        AddWall(car.WorldBounds.Min.Z - 0.45f); // Touches the rear bumper.
        game.Seconds(0.3f);
        Assert.Equal(0, levels.crashCount);

        AddWall(car.WorldBounds.Max.Z + 3f);
        game.Game.Input.Set(Key.W, true);
        Assert.True(game.Until(() => levels.crashCount == 1, 3f));

        void AddWall(float z)
        {
            var wall = new SceneObject("Wall");
            wall.Transform.Position = car.Transform.Position with { Z = z };
            wall.AddComponent<BoxCollider>(b => b.Size = new(4f, 3f, 1f));
        }
    }

    [Fact]
    public void Time_and_too_many_crashes_end_a_level()
    {
        using var game = new SceneGame("parking");
        var levels = ParkModeManager.Instance!;
        Assert.True(game.Until(() => levels.started, 15f));
        for (var crash = 0; crash <= levels.parkPrefab!.parkClass.totalCrash; crash++)
        {
            Assert.True(levels.started);
            Events.GamePlay.CrashPark.Call();
            game.Seconds(0.6f);
        }
        Assert.Equal((-1.0, false), (game.Figure("result"), levels.started));

        Enter(game, 0);
        Assert.True(game.Until(() => levels.started, 15f));
        game.Seconds(levels.parkPrefab!.parkClass.parkTime + 0.5f);
        Assert.Equal((-1.0, false), (game.Figure("result"), levels.started));
    }

    static void Enter(SceneGame game, int level)
    {
        Events.Common.NextPark.Call();
        ParkModeManager.Instance!.parkIndex = level;
        Events.UILobby.CareerStoryParkingEnter.Call();
        game.Frame();
    }
}
