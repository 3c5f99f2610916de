using Rigwork.Core;

namespace ZarnStudios;

/// <summary>A player comes into the city: in his own car, at a kerb, with the houses around him standing.</summary>
public sealed class OpenWorldStart(OnlineGameSpawner matches, CarWish wish) : DriveStart(matches, wish)
{
    /// <summary>So long the cover stays for the houses near by.</summary>
    const float CellsSeconds = 5f;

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
        await Delay.Until(static () => GP_Environment.Instance is { IsDestroyed: false, IsFilled: true }, CellsSeconds, Wish.Match);
        car.GetComponent<Vehicle>()!.RunEngine();
        if (GP_Environment.Instance) GP_Environment.Instance.Uncover();
        GamePlayUIManager.Uncover();
    }
}
