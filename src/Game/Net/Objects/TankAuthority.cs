using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Who may take the car, and how he takes and leaves it. The server decides.</summary>
public sealed partial class TankAuthority : NetworkComponent
{
    /// <summary>Metres from the car to where its driver gets out.</summary>
    const float DoorDistance = 3f;

    /// <summary>Shown while the player stands at the car.</summary>
    public SceneObject? triggerUI;
    public bool access = true;
    /// <summary>A driver holds the car.</summary>
    [Synced] public bool isControlled { get; private set => Set(ref field, value, bit: 1); }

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
        Sender!.Kept = Sender.Player.Alive()?.SceneObject;
        isControlled = true;
        MatchNetworkManager.Instance!.Server.SetPlayer(Sender, SceneObject);
    }

    [Command]
    public void CmdReleaseControl()
    {
        if (ToServer()) return;
        if (Sender is not { Kept: SceneObject { IsDestroyed: false } character } player) return;
        var server = MatchNetworkManager.Instance!.Server;
        isControlled = false;
        character.Transform.SetPositionAndRotation(Transform.Position - DoorDistance * Transform.Right, Transform.Rotation);
        server.SetPlayer(player, character);
        server.Spawn(SceneObject, player);
    }

    // ---- The prompt ----

    protected override void OnTriggerEnter(Collider other)
    {
        if (OwnCharacter(other) is not { } data || data.playfabID != GetComponent<PlayerMatchData>()?.playfabID) return;
        Prompt(true);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (OwnCharacter(other) is not null) Prompt(false);
    }

    void Prompt(bool isNear)
    {
        Events.UIGamePlay.OnTriggerPlayerCar.Call(isNear, SceneObject);
        if (triggerUI) triggerUI.SetActive(isNear);
    }

    /// <summary>The player himself, on foot.</summary>
    static PlayerMatchData? OwnCharacter(Collider other) => other.GetComponentInParent<PlayerMatchData>() is { IsOwned: true } data
        && data.GetComponent<Vehicle>() is null ? data : null;
}
