using ZarnNetwork;

namespace ZarnTrials;

/// <summary>On a server: each player who comes gets something that is his.</summary>
sealed class Newcomers : Component
{
    [Authored]
    public MatchNetworkManager Network = null!;

    /// <summary>Shares it; the number counts those who came before him.</summary>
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
