using System.Numerics;
using Nimbo.UI;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>The cars of the matches.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>Looks that take longer stay as the car is sold.</summary>
    const float LooksSeconds = 5f;
    /// <summary>Of the road under a car: its place may still be in the making.</summary>
    const float GroundSeconds = 20f;
    const float RayStart = 2f, RayLength = 6f;

    /// <summary>What each player drives.</summary>
    readonly Dictionary<NetworkConnection, SceneObject> playerCars = [];

    void SpawnCar(NetworkConnection conn, string itemId)
    {
        var match = book.MatchOf(conn);
        if (match == Guid.Empty) return;
        DestroyCar(conn);
        if (matchControllerList.Find(one => one && one.Identity.MatchId == match) is not { } controller) return;
        if (book.ModeOf(match) == GamePlayManager.GameModeEnum.race) Begin(StartRace(new(conn, controller, itemId)));
        else if (book.ModeOf(match) == GamePlayManager.GameModeEnum.parking) Begin(StartParking(new(conn, controller, itemId)));
    }

    void DestroyCar(NetworkConnection conn)
    {
        if (playerCars.Remove(conn, out var old) && old) Network.Server.Destroy(old);
    }

    /// <summary>Whatever goes wrong, the player isn't left behind the cover.</summary>
    async void Begin(Task start)
    {
        try { await start; }
        catch (Exception e)
        {
            Log.Exception(e, this);
            new PopupViewer().HideLoadingPopup();
            if (EnvironmentManager.Instance) EnvironmentManager.Instance.LoadGarage();
        }
    }

    /// <summary>Who starts where. All its waits end for good when the match does.</summary>
    readonly record struct CareerStart(NetworkConnection Player, MatchController Match, string CarItemId)
    {
        public Guid MatchId => Match.Identity.MatchId;
    }

    /// <summary>Stands still, off the server's hands, until somebody lets it go.</summary>
    static SceneObject BringCar(CareerStart start, string itemId, Transform place)
    {
        var car = CarManager.Instance!.SpawnGamePlayBotCar(itemId, place.Position, place.Rotation)
            ?? throw new InvalidOperationException($"There is no car \"{itemId}\" to drive.");
        var vehicle = car.GetComponent<Vehicle>()!;
        (vehicle.inRace, vehicle.Enabled) = (true, false);
        car.GetComponent<RigidBody>()!.IsKinematic = true;
        car.GetComponent<NetworkIdentity>()!.MatchId = start.MatchId;
        return car;
    }

    void GiveCar(CareerStart start, SceneObject car)
    {
        playerCars[start.Player] = car;
        var data = car.GetComponent<PlayerMatchData>()!;
        data.SetPlayfabID(Network.GetPlayfabID(start.Player));
        data.SetPlayerName(Network.GetName(start.Player));
        Network.Server.Spawn(car);
    }

    static uint NetIdOf(SceneObject car) => car.GetComponent<NetworkIdentity>()!.NetId;

    static async Task WaitForLooks(CareerStart start)
    {
        if (TitleDataManager.Instance is not { IsDestroyed: false } saved) return;
        if (!await saved.WhenCompleted(start.Match, LooksSeconds))
            Log.Error("The cars' looks take too long: the race starts without them.");
        if (CustomizationManager.Instance)
            await Delay.Until(static () => CustomizationManager.Instance is not { IsDestroyed: false, _isCustomizing: true }, LooksSeconds,
                start.Match);
    }

    /// <summary>The player gets in, and there is ground under his wheels.</summary>
    static async Task TakeCar(CareerStart start, SceneObject car)
    {
        var identity = car.GetComponent<NetworkIdentity>()!;
        await Delay.Until(() => identity.IsOnClient, WorldSeconds, start.Match);
        Events.UIGamePlay.DriveCarButtonClicked.Call(car, start.Match.player1.Alive()?.SceneObject!);
        if (!await Delay.Until(() => IsOnGround(car), GroundSeconds, start.Match))
            throw new TimeoutException($"There is no road under {car.Name}.");
        if (PlaceKeeper.Instance is { IsDestroyed: false } places) await places.Fill(start.Match);
        if (!await Delay.Until(() => identity.IsLocalPlayer, WorldSeconds, start.Match))
            throw new TimeoutException($"The player can't take {car.Name}.");
    }

    static bool IsOnGround(SceneObject car) => Physics.Raycast(car.Transform.Position + RayStart * Vector3.UnitY, -Vector3.UnitY, out _,
        RayLength, 1 << VehicleContent.GroundLayer);
}
