using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Starts a player in the city, in their own car at a curb. <see cref="Arrival"/> then shows them the city.</summary>
public sealed class OpenWorldStart(MatchServer matches, CarRequest wish) : DriveStart(matches, wish)
{
    /// <summary>Minimum distance between a start position and other cars of the match, in meters.</summary>
    const float Room = 6f;

    public override async Task Run()
    {
        var starts = GPSpawnManager.Instance.Alive()?.vehicleOpenWorldTransform;
        if (starts is not { Length: > 0 })
            throw new InvalidOperationException("There is no place to start from in the open world.");
        await CarModels.Prepare(Request.CarItemId);
        await Delay.NextFrame(Request.Match);
        if (!NeedsCar)
            return;
        var car = SpawnOwnCar(Array.Find(starts, IsFree) ?? starts[0]);
        Events.UIGamePlay.SpawnedGPCar.Call(Request.CarItemId);
        await WaitForLooks();
        if (!car)
            return; // The player has left.
        await TakeCar(car);
    }

    /// <summary>Whether no other car stands at a start position. Players who arrived earlier may not have driven off yet.</summary>
    bool IsFree(Transform start) =>
        !Network.Server.Spawned.Values.Any(one =>
            one
            && one.MatchId == Request.MatchId
            && one.GetComponent<TankAuthority>()
            && Vector3.Distance(one.Transform.Position, start.Position) < Room
        );
}
