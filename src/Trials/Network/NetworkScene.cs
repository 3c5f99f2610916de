using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// On a game server (<c>--serve PORT --scene network</c>), a car drives through bends at 200 km/h. Players who connect with
/// <c>--game-server</c> from the same machine watch it, and measure how accurately they see it.
/// </summary>
static class NetworkScene
{
    public static readonly SceneDefinition Definition = new("network", Build);

    static void Build()
    {
        GameManagers.PlaceSettings();
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        WheelsScene.BuildGround();
        new SceneObject(nameof(CustomizationManager)).AddComponent<CustomizationManager>();
        var network = TrialNetwork.Place();

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(static c => c.Depth = 1f); // Draw over the toolkit's own camera.
        var chase = camera.AddComponent<ChaseCamera>(c => c.Swing = 2f);
        var watcher = network.SceneObject.AddComponent<CarWatcher>(w => (w.Network, w.Camera) = (network, chase));
        network.SceneObject.AddComponent<Entry>(e => e.Network = network);
        Readout.Add(() => watcher.Report);
    }

    sealed class Entry : Component
    {
        [Authored]
        public MatchNetworkManager Network = null!;

        protected override void OnStart()
        {
            if (Network.Server.IsActive)
                PlaceCar();
            else if (Network.Address.Length > 0)
                TrialNetwork.Connect(Network);
            else
            {
                Network.StartHost();
                PlaceCar();
            }
        }

        void PlaceCar()
        {
            const string id = "car30";
            var car = SceneObject.Instantiate(CarTemplates.ForItem(id)!);
            car.AddComponent<CircuitDriver>();
            Network.Server.Spawn(car);
            var netId = car.GetComponent<ZarnNetwork.NetworkIdentity>()!.NetId;
            foreach (var item in (string[])["bd_clr_4_", "rim_2_", "rr_wn_2_"])
                Events.UILobby.CustomizeItemButtonClicked.Call(item + id, id, Guid.Empty, netId);
        }
    }
}
