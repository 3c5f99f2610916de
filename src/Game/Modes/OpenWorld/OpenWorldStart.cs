using Rigwork.Core;

namespace ZarnStudios;

/// <summary>A player comes into the city: in his own car, at a kerb. What he sees begins with <see cref="Arrival"/>.</summary>
public sealed class OpenWorldStart(OnlineGameSpawner matches, CarWish wish) : DriveStart(matches, wish)
{
    public override async Task Run()
    {
        var starts = GPSpawnManager.Instance.Alive()?.vehicleOpenWorldTransform;
        if (starts is not { Length: > 0 }) throw new InvalidOperationException("There is no place to start from in the open world.");
        await CarModels.Prepare(Wish.CarItemId);
        await Delay.NextFrame(Wish.Match);
        var number = Wish.Match.openWorldPlayers.FindIndex(player => player && player.Owner == Wish.Player);
        var car = BringOwnCar(starts[Math.Max(number, 0) % starts.Length]);
        Events.UIGamePlay.SpawnedGPCar.Call(Wish.CarItemId);
        await WaitForLooks();
        Vehicle.raceCountDownCompleted = false;
        await TakeCar(car);
    }
}
