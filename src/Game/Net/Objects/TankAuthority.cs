using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Who may take the car, and how he takes and leaves it. The server decides.</summary>
public sealed partial class TankAuthority : NetworkComponent
{
    /// <summary>Metres from the car's middle: where he stands who has no room at the doors, and from where nobody reaches them.</summary>
    const float BehindDistance = 3.6f,
        FarthestWalker = 6f;
    const float ArmsReach = 1.2f,
        BodyRadius = 0.3f,
        HipHeight = 1f,
        LongestStep = 3f;

    public bool access = true;

    /// <summary>Who sits at the wheel, or did last.</summary>
    [Synced]
    public SharedLook driver
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    /// <summary>A driver holds the car.</summary>
    [Synced(Hook = nameof(OnControlled))]
    public bool isControlled
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    /// <summary>On the server: its driver is just getting in.</summary>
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
        if (car == SceneObject && IsOwned && isControlled)
            CmdReleaseControl(FreeSide());
    }

    /// <summary>Only the player whose car it is.</summary>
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
            Log.Warning($"{Sender} wants to take another player's car.");
            return;
        }
        LetIn(Sender!);
    }

    /// <summary>Who stands at the car gets in for all to see.</summary>
    async void LetIn(NetworkConnection driver)
    {
        if (IsDead(driver.Player.Alive()?.SceneObject))
            return;
        if (
            driver.Player.Alive()?.GetComponent<Player>() is { IsActiveAndEnabled: true } walker
            && Vector3.Distance(walker.Transform.Position, Transform.Position) < FarthestWalker
        )
        {
            isTaken = true;
            var aside = Transform.InverseTransformPoint(walker.Transform.Position).X;
            walker.RpcTakeCar(Identity, aside > GetComponent<CarModel>()!.BodyBounds.Extents.X ? 1f : -1f);
            await Delay.Milliseconds((int)(ZarnStudios.Player.SeatSeconds * 1000f), this);
            isTaken = false;
            if (!walker || driver.Player != walker.Identity)
                return;
        }
        Seat(driver);
    }

    static bool IsDead(SceneObject? figure) => Actors.Get(figure) is { IsAlive: false };

    /// <summary>On the server: he is at the wheel at once.</summary>
    internal void Seat(NetworkConnection driver)
    {
        if (isControlled)
            return;
        var character = driver.Player.Alive()?.SceneObject;
        driver.Kept = character;
        this.driver = SharedLook.Of(MatchNetworkManager.Instance!.LookOf(driver));
        isControlled = true;
        MatchNetworkManager.Instance!.Server.SetPlayer(driver, SceneObject);
        // He sits at the wheel now; what is kept of him stands nowhere.
        if (character)
            character.SetActive(false);
    }

    /// <param name="side">Where there is room for him: −1 at the driver's door, 1 at the other one, 0 behind the car.</param>
    [Command]
    public void CmdReleaseControl([Within(-1, 1)] float side)
    {
        if (ToServer(side))
            return;
        if (!isControlled || Sender is not { Kept: SceneObject { IsDestroyed: false } character } player)
            return;
        side = Math.Sign(side);
        isControlled = false;
        var way = side == 0f ? null : SeatWay.Of(GetComponent<CarModel>(), side, Transform.Position.Y);
        character.Transform.SetPositionAndRotation(
            way?.Seat ?? Transform.Position - BehindDistance * Transform.Forward,
            Rotations.FromEuler(0f, Transform.EulerAngles.Y, 0f)
        );
        character.SetActive(true);
        MatchNetworkManager.Instance!.Server.SetPlayer(player, character, staysBefore: true);
        if (way is not null)
            character.GetComponent<Player>()?.RpcGetOutCar(Identity, side);
    }

    /// <summary>The driver's game knows what stands around the car.</summary>
    float FreeSide()
    {
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
            if (SeatWay.Of(GetComponent<CarModel>(), side, Transform.Position.Y) is { } way && IsFree(way.Door))
                return side;
        return 0f;
    }

    /// <summary>Nothing in the way, and ground to stand on.</summary>
    bool IsFree(Vector3 door)
    {
        var (from, to) = (Transform.Position + HipHeight * Vector3.UnitY, door + HipHeight * Vector3.UnitY);
        return !Physics.SphereCast(
                from,
                BodyRadius,
                Vector3.Normalize(to - from),
                out _,
                Vector3.Distance(from, to),
                Layers.All & ~(1 << Layers.Vehicles | 1 << Layers.VehicleWheels | 1 << Layers.GettingIn | 1 << Layers.Map)
            ) && Physics.Raycast(to, -Vector3.UnitY, out _, LongestStep, 1 << Layers.Ground);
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

    /// <summary>All around the car, where players go on foot.</summary>
    protected override void OnStartClient()
    {
        if (!OnlineGameSpawner.Walks(GamePlayManager.Mode) || reach)
            return;
        var bounds = GetComponent<CarModel>()!.BodyBounds;
        reach = new SceneObject("Getting in", Transform) { Layer = Layers.GettingIn };
        reach.AddComponent<BoxCollider>(c =>
            (c.IsTrigger, c.ExcludedLayers, c.Centre, c.Size) = (
                true,
                ~(1 << Layers.Character),
                bounds.Centre,
                bounds.Size + 2f * ArmsReach * Vector3.One
            )
        );
    }

    /// <summary>The player's own car, while he stands at it.</summary>
    public static SceneObject? AtHand { get; private set; }

    [Runtime]
    SceneObject? reach;

    [Runtime]
    readonly List<Collider> reached = [];

    [Runtime]
    bool isPlayerNear;

    protected override void OnTriggerEnter(Collider other) => reached.Add(other);

    protected override void OnTriggerExit(Collider other) => reached.Remove(other);

    /// <summary>Asked anew each frame: a figure may become the player's, or stop being his, while it stands there.</summary>
    protected override void OnFrame()
    {
        var isNear = false;
        foreach (var one in reached)
            isNear |= IsOwnCharacter(one);
        if (isNear == isPlayerNear)
            return;
        isPlayerNear = isNear;
        if (isNear)
            AtHand = SceneObject;
        else if (AtHand == SceneObject)
            AtHand = null;
        Events.UIGamePlay.OnTriggerPlayerCar.Call(isNear, SceneObject);
    }

    /// <summary>The player himself, on foot, at his own car.</summary>
    bool IsOwnCharacter(Collider other) =>
        other.GetComponentInParent<Player>() is { IsLocalPlayer: true, IsChangingSeat: false } player
        && !IsDead(player.SceneObject)
        && player.GetComponent<PlayerMatchData>()?.playfabID == GetComponent<PlayerMatchData>()?.playfabID;
}
