using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Who may take the car, and how he takes and leaves it. The server decides.</summary>
public sealed partial class TankAuthority : NetworkComponent
{
    /// <summary>Metres from the car to where its driver gets out.</summary>
    const float DoorDistance = 1.6f, BehindDistance = 3.6f;
    const float ArmsReach = 1.2f, BodyRadius = 0.3f, HipHeight = 1f, LongestStep = 3f;

    /// <summary>Shown while the player stands at the car.</summary>
    public SceneObject? triggerUI;
    public bool access = true;
    /// <summary>A driver holds the car.</summary>
    [Synced(Hook = nameof(OnControlled))] public bool isControlled { get; private set => Set(ref field, value, bit: 1); }

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.DriveCarButtonClicked, DriveCarButtonClicked);
        Hear(Events.UIGamePlay.GetOutCarButtonClicked, GetOutCarButtonClicked);
    }

    void DriveCarButtonClicked(SceneObject car, SceneObject driver)
    {
        if (car == SceneObject && IsClient && access) CmdTakeControl();
    }

    void GetOutCarButtonClicked(SceneObject car)
    {
        if (car == SceneObject && IsOwned && isControlled) CmdReleaseControl();
    }

    /// <summary>Only the player whose car it is.</summary>
    [Command(IsForAll = true)]
    public void CmdTakeControl()
    {
        if (ToServer()) return;
        if (isControlled || Identity.Owner is not null && Identity.Owner != Sender)
        {
            Log.Warning("Someone else is already controlling this tank");
            return;
        }
        if (GetComponent<PlayerMatchData>()?.playfabID != MatchNetworkManager.Instance!.GetPlayfabID(Sender))
        {
            Log.Warning($"{Sender} wants to take another player's car.");
            return;
        }
        var character = Sender!.Player.Alive()?.SceneObject;
        Sender.Kept = character;
        isControlled = true;
        MatchNetworkManager.Instance!.Server.SetPlayer(Sender, SceneObject);
        // He sits at the wheel now; what is kept of him stands nowhere.
        if (character) character.SetActive(false);
    }

    [Command]
    public void CmdReleaseControl()
    {
        if (ToServer()) return;
        if (Sender is not { Kept: SceneObject { IsDestroyed: false } character } player) return;
        var server = MatchNetworkManager.Instance!.Server;
        isControlled = false;
        character.Transform.SetPositionAndRotation(BesideDoor(), Rotations.FromEuler(0f, Transform.EulerAngles.Y, 0f));
        character.SetActive(true);
        server.SetPlayer(player, character);
        server.Spawn(SceneObject, player);
    }

    /// <summary>On free ground at the driver's door, else at the other one, else behind the car.</summary>
    Vector3 BesideDoor()
    {
        ReadOnlySpan<Vector3> ways = [-DoorDistance * Transform.Right, DoorDistance * Transform.Right, -BehindDistance * Transform.Forward];
        foreach (var way in ways)
            if (IsFree(way) && Physics.Raycast(Transform.Position + way + HipHeight * Vector3.UnitY, -Vector3.UnitY, out var ground, LongestStep,
                1 << Layers.Ground)) return ground.Point;
        return Transform.Position + ways[0];
    }

    bool IsFree(Vector3 way) => !Physics.SphereCast(Transform.Position + HipHeight * Vector3.UnitY, BodyRadius, way, out _, way.Length(),
        Layers.All & ~(1 << Layers.Vehicles | 1 << Layers.VehicleWheels));

    void OnControlled(bool old, bool now)
    {
        if (now) GetComponent<NetworkCar>()!.SeatDriver();
        else CarDrivers.Leave(GetComponent<Vehicle>()!);
    }

    // ---- The prompt ----

    /// <summary>All around the car, where players go on foot.</summary>
    protected override void OnStartClient()
    {
        if (!OnlineGameSpawner.Walks(GamePlayManager.Mode) || reach) return;
        var bounds = GetComponent<CarModel>()!.BodyBounds;
        reach = new SceneObject("Getting in", Transform) { Layer = Layers.GettingIn };
        reach.AddComponent<BoxCollider>(c => (c.IsTrigger, c.ExcludedLayers, c.Centre, c.Size) =
            (true, ~(1 << Layers.Character), bounds.Centre, bounds.Size + 2f * ArmsReach * Vector3.One));
    }

    [Runtime] SceneObject? reach;
    [Runtime] readonly List<Collider> reached = [];
    [Runtime] bool isPlayerNear;

    protected override void OnTriggerEnter(Collider other) => reached.Add(other);
    protected override void OnTriggerExit(Collider other) => reached.Remove(other);

    /// <summary>Asked anew each frame: a figure may become the player's, or stop being his, while it stands there.</summary>
    protected override void OnFrame()
    {
        var isNear = false;
        foreach (var one in reached) isNear |= IsOwnCharacter(one);
        if (isNear == isPlayerNear) return;
        isPlayerNear = isNear;
        Prompt(isNear);
    }

    void Prompt(bool isNear)
    {
        Events.UIGamePlay.OnTriggerPlayerCar.Call(isNear, SceneObject);
        if (triggerUI) triggerUI.SetActive(isNear);
    }

    /// <summary>The player himself, on foot, at his own car.</summary>
    bool IsOwnCharacter(Collider other) => other.GetComponentInParent<Player>() is { IsLocalPlayer: true } player
        && player.GetComponent<PlayerMatchData>()?.playfabID == GetComponent<PlayerMatchData>()?.playfabID;
}
