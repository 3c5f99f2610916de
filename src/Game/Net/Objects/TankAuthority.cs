using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Controls who may drive the car, and how players get in and out. The server decides.</summary>
public sealed partial class TankAuthority : NetworkComponent
{
    /// <summary>
    /// Distance from the car's center, in meters, within which a player walks to the door. From farther away, they are seated at once.
    /// </summary>
    const float MaxWalkDistance = 6f;

    const float ArmsReach = 1.2f;

    public bool access = true;

    /// <summary>Look of the current or last driver.</summary>
    [Synced]
    public SharedLook driver
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    /// <summary>True while the car has a driver.</summary>
    [Synced(Hook = nameof(OnControlled))]
    public bool isControlled
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    /// <summary>Used on the server. True while a driver is getting in.</summary>
    [Runtime]
    bool isTaken;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.DriveCarButtonClicked, DriveCarButtonClicked);
        Hear(Events.UIGamePlay.GetOutCarButtonClicked, GetOutCarButtonClicked);
    }

    void DriveCarButtonClicked(SceneObject car, SceneObject driver)
    {
        if (car == SceneObject && IsClient && access)
            CmdTakeControl();
    }

    void GetOutCarButtonClicked(SceneObject car)
    {
        if (car != SceneObject || !IsOwned || !isControlled || GetComponent<CarModel>() is not { } model)
            return;
        var side = RoomBesideCar.FindSide(model);
        var position = side == 0f ? RoomBesideCar.FindPosition(model) : null;
        CmdReleaseControl(side, position - Transform.Position ?? default);
    }

    /// <summary>Lets the sender drive, if the car is theirs.</summary>
    [Command(IsForAll = true)]
    public void CmdTakeControl()
    {
        if (ToServer())
            return;
        if (isControlled || isTaken || Identity.Owner is not null && Identity.Owner != Sender)
        {
            if (Identity.Owner != Sender)
                Log.Warning("Someone else is already controlling this tank");
            return;
        }
        if (GetComponent<PlayerMatchData>()?.playfabID != MatchNetworkManager.Instance!.GetPlayfabID(Sender))
        {
            Log.Warning($"{Sender} tried to take another player's car.");
            return;
        }
        LetIn(Sender!);
    }

    /// <summary>
    /// Lets the player get in. If the player's character is near the car, everybody sees it walk to the door and get in first.
    /// </summary>
    async void LetIn(NetworkConnection driver)
    {
        if (IsDead(driver.Player.Alive()?.SceneObject))
            return;
        if (
            driver.Player.Alive()?.GetComponent<Player>() is { IsActiveAndEnabled: true } walker
            && Vector3.Distance(walker.Transform.Position, Transform.Position) < MaxWalkDistance
        )
        {
            isTaken = true;
            var aside = Transform.InverseTransformPoint(walker.Transform.Position).X;
            walker.RpcTakeCar(Identity, aside > GetComponent<CarModel>()!.BodyBounds.Extents.X ? 1f : -1f);
            await Delay.GameSeconds(SeatPath.Seconds, this);
            isTaken = false;
            if (!walker || driver.Player != walker.Identity)
                return;
        }
        Seat(driver);
    }

    static bool IsDead(SceneObject? figure) => Actors.Get(figure) is { IsAlive: false };

    /// <summary>Puts a driver at the wheel at once. Runs on the server.</summary>
    internal void Seat(NetworkConnection driver)
    {
        if (isControlled)
            return;
        var character = driver.Player.Alive()?.SceneObject;
        driver.UserData = character;
        this.driver = SharedLook.Of(MatchNetworkManager.Instance!.LookOf(driver));
        isControlled = true;
        MatchNetworkManager.Instance!.Server.SetPlayer(driver, SceneObject);
        // The car now represents the player. The character is hidden and kept for later.
        if (character)
            character.SetActive(false);
    }

    /// <param name="side">Where there's room to get out: −1 for the driver's door, 1 for the passenger's, 0 for neither.</param>
    /// <param name="offset">Where the driver stands if there's no room at the doors, in meters from the car.</param>
    [Command]
    public void CmdReleaseControl(
        [Within(-1, 1)] float side,
        [Within(-RoomBesideCar.MaxDistance, RoomBesideCar.MaxDistance)] Vector3 offset
    )
    {
        if (ToServer(side, offset))
            return;
        if (!isControlled || Sender is not { UserData: SceneObject { IsDestroyed: false } character } player)
            return;
        side = Math.Sign(side);
        isControlled = false;
        var path = side == 0f ? null : SeatPath.Of(GetComponent<CarModel>(), side, Transform.Position.Y);
        character.Transform.SetPositionAndRotation(
            path?.Seat ?? Transform.Position + offset,
            Rotations.FromEuler(0f, Transform.EulerAngles.Y, 0f)
        );
        character.SetActive(true);
        MatchNetworkManager.Instance!.Server.SetPlayer(player, character, keepsPrevious: true);
        character.GetComponent<Player>()?.RpcGetOutCar(Identity, side);
    }

    void OnControlled(bool old, bool now)
    {
        if (now)
            GetComponent<NetworkCar>()!.SeatDriver();
        else
            CarDrivers.Leave(GetComponent<Vehicle>()!);
        if (OnlineGameSpawner.Walks(GamePlayManager.Mode))
            GetComponent<NetworkCar>()!.ShowArrow();
    }

    // ---- The prompt ----

    /// <summary>Adds a trigger around the car in modes with players on foot.</summary>
    protected override void OnStartClient()
    {
        if (!OnlineGameSpawner.Walks(GamePlayManager.Mode) || reach)
            return;
        var bounds = GetComponent<CarModel>()!.BodyBounds;
        reach = new SceneObject("Getting in", Transform) { Layer = Layers.GettingIn };
        reach.AddComponent<BoxCollider>(c =>
        {
            c.IsTrigger = true;
            c.ExcludedLayers = ~(1 << Layers.Character);
            c.Center = bounds.Center;
            c.Size = bounds.Size + 2f * ArmsReach * Vector3.One;
        });
    }

    /// <summary>The player's own car while the player stands next to it.</summary>
    public static SceneObject? CarInReach { get; private set; }

    [Runtime]
    SceneObject? reach;

    [Runtime]
    readonly List<Collider> reached = [];

    [Runtime]
    bool isPlayerNear;

    protected override void OnTriggerEnter(Collider other) => reached.Add(other);

    protected override void OnTriggerExit(Collider other) => reached.Remove(other);

    /// <summary>Checks every frame, because the player may take over or leave a character that's already inside the trigger.</summary>
    protected override void OnFrame()
    {
        var isNear = false;
        foreach (var one in reached)
            isNear |= IsOwnCharacter(one);
        if (isNear == isPlayerNear)
            return;
        isPlayerNear = isNear;
        if (isNear)
            CarInReach = SceneObject;
        else if (CarInReach == SceneObject)
            CarInReach = null;
        Events.UIGamePlay.OnTriggerPlayerCar.Call(isNear, SceneObject);
    }

    /// <summary>Whether the collider belongs to the player's living character on foot, and this car is the player's own.</summary>
    bool IsOwnCharacter(Collider other) =>
        other.GetComponentInParent<Player>() is { IsLocalPlayer: true, IsChangingSeat: false } player
        && !IsDead(player.SceneObject)
        && player.GetComponent<PlayerMatchData>()?.playfabID == GetComponent<PlayerMatchData>()?.playfabID;
}
