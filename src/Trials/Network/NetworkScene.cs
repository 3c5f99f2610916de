using System.Numerics;
using Nimbo;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// A car drives round a circle on a game server (<c>--serve PORT --scene network</c>); who comes with <c>--game-server</c>
/// watches it, and measures how well.
/// </summary>
static class NetworkScene
{
    public const float Radius = 50f;

    public static readonly SceneDefinition Definition = new("network", Build);

    static void Build()
    {
        GameManagers.PlaceSettings();
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        WheelsScene.BuildGround();
        new SceneObject(nameof(CustomizationManager)).AddComponent<CustomizationManager>();
        var holder = new SceneObject("Network");
        var matches = holder.AddComponent<OnlineGameSpawner>();
        var network = holder.AddComponent<MatchNetworkManager>(m => m.onlineGameSpawner = matches);
        network.Prove = static player => Task.FromResult(player.playerName);

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(static c => c.Depth = 1f); // over the toolkit's own
        var chase = camera.AddComponent<ChaseCamera>(c => c.Swing = 2f);
        var watcher = holder.AddComponent<CarWatcher>(w => (w.Network, w.Camera) = (network, chase));
        holder.AddComponent<Entry>(e => e.Network = network);
        Readout.Add(() => watcher.Report);
    }

    sealed class Entry : Component
    {
        const float LongestConnecting = 10f; // seconds

        [Authored] public MatchNetworkManager Network = null!;

        protected override void OnStart()
        {
            if (Network.Server.IsActive) PlaceCar();
            else if (Network.Address.Length > 0) NimboModule.Get<NimboAuthModule>().LoginWithDevice(_ => Connect());
            else
            {
                Network.StartHost();
                PlaceCar();
            }
        }

        /// <summary>Over a bad line the first try may fail.</summary>
        async void Connect()
        {
            var end = Time.UnscaledNow + LongestConnecting;
            while (!Network.IsClientConnected && Time.UnscaledNow < end)
            {
                Network.StartClient();
                await Delay.Until(() => Network.IsClientConnected || !Network.Client.IsActive, end - Time.UnscaledNow, this);
            }
            if (!Network.IsClientConnected) Log.Error("No game server can be reached.");
        }

        void PlaceCar()
        {
            const string id = "car30";
            Vehicle.raceCountDownCompleted = true;
            var car = SceneObject.Instantiate(CarTemplates.ForItem(id)!);
            car.AddComponent<CircleDriver>();
            Network.Server.Spawn(car);
            var netId = car.GetComponent<ZarnNetwork.NetworkIdentity>()!.NetId;
            foreach (var item in (string[])["bd_clr_4_", "rim_2_", "rr_wn_2_"])
                Events.UILobby.CustomizeItemButtonClicked.Call(item + id, id, Guid.Empty, netId);
        }
    }
}
