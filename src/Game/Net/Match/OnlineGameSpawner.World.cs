using System.Numerics;

namespace ZarnStudios;

/// <remarks>The start of a match in the game world.</remarks>
public sealed partial class OnlineGameSpawner
{
    const float WorldSeconds = 2f;

    void OnServerStartOpenWorldMatch(NetworkConnection sender)
    {
        var match = book.MatchOf(sender);
        if (match == Guid.Empty) return;
        Log.Info("OnServerStartOpenWorldMatch :  matchID " + match);
        var controller = MakeController(match);
        foreach (var member in book.MembersOf(match))
        {
            Tell(member, ClientMatchOperation.OpenWorld);
            BringPlayer(member, match, controller);
        }
        controller.startingPlayer = controller.currentPlayer = controller.player1;
        SendMatchList();
        if (sender.IsLocal) WaitRaceStart(controller);
    }

    MatchController MakeController(Guid match)
    {
        var made = SceneObject.Instantiate(Game.Current.Assets.Load<SceneObject>(NetworkTemplates.Match)!);
        made.GetComponent<NetworkIdentity>()!.MatchId = match;
        Network.Server.Spawn(made);
        var controller = made.GetComponent<MatchController>()!;
        matchControllerList.RemoveAll(static one => !one);
        matchControllerList.Add(controller);
        return controller;
    }

    /// <summary>In a race he is never seen on foot.</summary>
    void BringPlayer(NetworkConnection member, Guid match, MatchController controller)
    {
        var player = MakePlayer(member, match, Vector3.Zero, Quaternion.Identity);
        if (book.ModeOf(match) == GamePlayManager.GameModeEnum.race) player.SetActive(false);
        Network.Server.SetPlayer(member, player);
        var identity = player.GetComponent<NetworkIdentity>()!;
        if (controller.player1) controller.player2 = identity;
        else controller.player1 = identity;
        controller.openWorldPlayers.Add(identity);
    }

    /// <summary>As soon as the world runs, the player asks for his car.</summary>
    async void WaitRaceStart(MatchController controller)
    {
        if (Mode is not (GamePlayManager.GameModeEnum.race or GamePlayManager.GameModeEnum.parking)) return;
        await Delay.Until(() => controller.IsClient && EnvironmentManager.Instance is not { IsDestroyed: false, gameStarted: false },
            WorldSeconds, controller);
        Events.UIGamePlay.SpawnGPCar.Call(CarManager.Instance.Alive()?.GetCurrentStoryCarItemID() ?? "");
    }
}
