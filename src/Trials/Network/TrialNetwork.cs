using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Sets up the network for test scenes in which a server and its players run as separate programs. Players aren't authenticated.
/// </summary>
static class TrialNetwork
{
    const float MaxConnectSeconds = 10f;

    public static MatchNetworkManager Place()
    {
        var holder = new SceneObject("Network");
        var matches = holder.AddComponent<OnlineGameSpawner>();
        var network = holder.AddComponent<MatchNetworkManager>(m => m.onlineGameSpawner = matches);
        network.Authenticate = static player => Task.FromResult(player.playerName);
        return network;
    }

    /// <summary>Connects to the server. Retries, because the first attempt may fail over a bad connection.</summary>
    public static void Connect(MatchNetworkManager network) =>
        NimboModule
            .Get<NimboAuthModule>()
            .LoginWithDevice(async _ =>
            {
                var end = Time.UnscaledNow + MaxConnectSeconds;
                while (!network.IsClientConnected && Time.UnscaledNow < end)
                {
                    network.StartClient();
                    await Delay.Until(() => network.IsClientConnected || !network.Client.IsActive, end - Time.UnscaledNow, network);
                }
                if (!network.IsClientConnected)
                    Log.Error("No game server can be reached.");
            });
}
