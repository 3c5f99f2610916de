using System.Numerics;

namespace ContentTests;

/// <summary>What a race and a parking level hold a player to, and what they leave him.</summary>
public sealed class RaceRulesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("race-rules-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Who_leaves_out_a_checkpoint_stands_before_the_last_one_within_five_seconds()
    {
        using var game = new SignInGame(folder);
        Assert.True(game.Until(() => game.IsGarageReady, 10f));
        Events.UILobby.CareerStoryRacingEnter.Call(0);
        Assert.True(game.Until(() => CarDrivePanel.Instance is { IsActiveAndEnabled: true }, 60f));
        game.Seconds(6f);
        var races = RaceModeManager.Instance!;
        var car = races.spawnedRaceCars[RaceModeManager.PlayerSlot].spawnedRaceCars!;
        var checks = races.racePrefab!.raceClass.raceCheckTriggerArray;

        PutAt(checks[1].Transform, ahead: 0f);
        game.Seconds(0.2f);
        Assert.Equal(1, car.GetComponent<CarProperties>()!._carData.raceCPIndex);
        PutAt(checks[2].Transform, ahead: 25f);
        var back = checks[1].Transform.Position - 8f * checks[1].Transform.Forward;
        Assert.True(game.Until(() => Vector3.Distance(car.Position, back) < 2f, 5.2f), $"The car stands at {car.Position}, not at {back}.");
        Assert.True(Vector3.Dot(car.Forward, checks[1].Transform.Forward) > 0.95f);

        void PutAt(Transform check, float ahead)
        {
            car.SetPositionAndRotation(check.Position + ahead * check.Forward + 0.3f * Vector3.UnitY, check.Rotation);
            car.GetComponent<RigidBody>()!.Velocity = Vector3.Zero;
        }
    }

    [Fact]
    public void An_old_parking_level_won_again_closes_no_newer_one()
    {
        using (var game = new SignInGame(folder))
        {
            Assert.True(game.Until(() => game.IsGarageReady, 10f));
            TitleDataManager.Instance!.SaveUnLockedPark("3");
            Events.UILobby.CareerStoryParkingEnter.Call();
            var levels = ParkModeManager.Instance!;
            Assert.True(game.Until(() => levels.started, 60f));
            var bay = levels.parkPrefab!.parkClass.parkCenterCollider!.Transform.Parent!;
            levels.carGo!.Transform.SetPositionAndRotation(bay.TransformPoint(new(0f, 0.05f, 0f)), bay.Rotation);
            Assert.True(game.Until(() => !levels.started, 5f));
            game.Seconds(2f);
        }
        // Also after a restart.
        using (var game = new SignInGame(folder))
        {
            Assert.True(game.Until(() => game.IsGarageReady, 10f));
            var open = "";
            TitleDataManager.Instance!.GetUnlockedPark(level => open = level);
            Assert.True(game.Until(() => open != "", 5f));
            Assert.Equal("3", open);
        }
    }
}
