using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Gives each player who joins the server an object of their own.</summary>
sealed class Newcomers : Component
{
    [Authored]
    public MatchNetworkManager Network = null!;

    /// <summary>Spawns the object. The number says how many players joined before.</summary>
    [Authored]
    public Action<NetworkConnection, int> Welcome = null!;

    [Runtime]
    readonly HashSet<NetworkConnection> known = [];

    protected override void OnFrame()
    {
        if (!Network.Server.IsActive)
            return;
        foreach (var player in Network.Server.Connections)
            if (player.IsReady && Network.GetPlayfabID(player) is not null && known.Add(player))
                Welcome(player, known.Count - 1);
    }
}
