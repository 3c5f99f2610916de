namespace ContentTests;

/// <summary>Drives several races in a row. Nothing may be left over from the previous race.</summary>
public sealed class ManyRacesTests
{
    [Fact]
    public void Races_in_a_row_leave_nothing_behind()
    {
        const int races = 4;
        using var game = new SignInGame();
        Assert.True(game.Until(() => game.IsGarageReady, 10f));
        Events.UILobby.CareerStoryRacingEnter.Call(0);
        var counts = new int[races];
        for (var i = 0; i < races; i++)
        {
            Assert.True(game.Until(() => CarDrivePanel.Instance is { IsActiveAndEnabled: true }, 60f));
            game.Seconds(1f);
            counts[i] = SceneObject.FindAll<Component>(includeInactive: true).Count(static c => !DependsOnTheDrive(c));
            var own = RaceModeManager.Instance!.spawnedRaceCars[RaceModeManager.PlayerSlot].spawnedRaceCars!;
            own.GetComponent<CarProperties>()!._carData.finished = true;
            Assert.True(game.Until(() => game.CanClick("RACE AGAIN"), 25f));
            game.Click("RACE AGAIN");
        }
        Assert.True(counts[^1] <= counts[1], string.Join(", ", counts));
    }

    /// <summary>
    /// Whether the number of such components may differ from race to race. Smoke and skid marks disappear with their car, and reward cards
    /// when the next ones are shown.
    /// </summary>
    static bool DependsOnTheDrive(Component part) =>
        part.GetComponent<Rigwork.VFX.VehicleWheelMark>() is not null
        || part.GetComponent<ParticleSystem>() is not null
        || part.GetComponentInParent<RewardCard>(includeInactive: true) is not null;
}
