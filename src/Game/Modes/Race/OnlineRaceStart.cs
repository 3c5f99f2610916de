using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// Places a player's car on the grid of an online race. The first player to ask also gets the AI rivals on the free grid positions, and
/// that player's client drives them.
/// </summary>
public sealed class OnlineRaceStart(MatchServer matches, CarRequest wish) : DriveStart(matches, wish)
{
    public override async Task Run()
    {
        var online = Request.Match.GetComponent<NetworkOnlineRaceManager>()!;
        if (OnlineRaceManager.Find(online.road)?.racePrefab.Alive()?.raceClass is not { } race)
            throw new InvalidOperationException($"There is no road \"{online.road}\".");
        var gridPosition = online.PlaceOf(Request.Player);
        if (gridPosition == 0)
            return; // The player has joined too late.
        if (online.TakeRivals())
            foreach (var free in online.FreePlaces)
                await BringRival(online, race, free);

        await CarModels.Prepare(Request.CarItemId);
        await Delay.NextFrame(Request.Match);
        if (!NeedsCar)
            return;
        var car = SpawnOwnCar(race.raceSpawnPoints[gridPosition - 1]);
        car.GetComponent<OnlineRacer>()!.Enter(gridPosition, isRival: false, online.Rivals.TeamOf(PlayerId));
        Events.UIGamePlay.SpawnedGPCar.Call(Request.CarItemId);
        await WaitForLooks();
        if (!car)
            return; // The player has left.
        await TakeCar(car);
        online.Join(car.GetComponent<OnlineRacer>()!);
    }

    async Task BringRival(NetworkOnlineRaceManager online, RacePrefab.RaceClass race, int gridPosition)
    {
        var rival = race.otherVehicles[gridPosition - 2]; // The first grid position is never free.
        await CarModels.Prepare(rival.otherVehicle);
        await Delay.NextFrame(Request.Match);
        var car = SpawnCar(rival.otherVehicle, race.raceSpawnPoints[gridPosition - 1]);
        var person = online.Rivals.Next();
        var data = car.GetComponent<PlayerMatchData>()!;
        data.SetPlayfabID(person?.ProfileID);
        data.SetPlayerName(person?.DisplayName ?? rival.aiName);
        Network.Server.Spawn(car, online.DriverOfRivals(Request.Player));
        var racer = car.GetComponent<OnlineRacer>()!;
        racer.Enter(gridPosition, isRival: true, online.Rivals.TeamOf(person?.ProfileID));
        Request.Match.openWorldCars.Add(car.GetComponent<NetworkIdentity>()!);
        if (TitleDataManager.Instance.Alive() is { } looks)
            _ = looks.BOTSOnSuccessCustomizeDatas(PlayerId, rival.otherVehicle, Request.MatchId, NetIdOf(car), rival.bodyColor);
        online.Join(racer);
    }
}
