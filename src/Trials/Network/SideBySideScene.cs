using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Two players who connect with <c>--game-server</c> race side by side on a long straight (<c>--serve PORT --scene side-by-side</c>). The
/// computer drives both cars: the second one keeps steering into the first one, and both report what a touch does to them.
/// </summary>
static class SideBySideScene
{
    public const string CarId = "car10";
    const float Length = 8000f;
    const float Width = 60f;

    public static readonly SceneDefinition Definition = new("side-by-side", Build);

    static void Build()
    {
        GameManagers.PlaceSettings();
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        BuildRoad();
        new SceneObject(nameof(CustomizationManager)).AddComponent<CustomizationManager>();
        VehicleCameras.PlaceRig();
        var network = TrialNetwork.Place();
        network.SceneObject.AddComponent<Newcomers>(n =>
            (n.Network, n.Welcome) = (network, (player, number) =>
                network.Server.Spawn(
                    SceneObject.Instantiate(CarTemplates.ForItem(CarId)!, PressingDriver.StartOf(number), Quaternion.Identity),
                    player
                )
            )
        );
        var driver = network.SceneObject.AddComponent<PressingDriver>(d => d.Client = () => network.Client);
        network.SceneObject.AddComponent<Entry>(e => (e.Network, e.Driver) = (network, driver));
        Readout.Add(() => driver.Meter.Alive()?.Report ?? "Waits for two players.");
    }

    sealed class Entry : Component
    {
        [Authored]
        public MatchNetworkManager Network = null!;

        [Authored]
        public PressingDriver Driver = null!;

        protected override void OnStart()
        {
            if (Network.Address.Length > 0)
                TrialNetwork.Connect(Network);
            Offer("touches", static meter => meter.Touches);
            Offer("kick", static meter => meter.Kick);
            Offer("speedLost", static meter => meter.SpeedLost);
            Offer("lift", static meter => meter.Lift);
            Offer("overlap", static meter => meter.Overlap);
            Offer("yaw", static meter => meter.Yaw);
            Offer("speedKmh", static meter => meter.GetComponent<Vehicle>()!.Stats.currentSpeed);
        }

        void Offer(string figure, Func<TouchMeter, double> read) =>
            Game.Current.NamedValues.Offer(figure, this, () => Driver.Meter.Alive() is { } meter ? read(meter) : 0.0);
    }

    static void BuildRoad()
    {
        const float tile = 10f;
        var road = new SceneObject("Road") { Layer = Layers.Ground };
        road.AddComponent<BoxCollider>(c => (c.Center, c.Size) = (new(0f, -0.5f, Length / 2f - 100f), new(Width, 1f, Length)));
        var tiles = new MeshBuilder("Road");
        for (var z = 0; z < Length / tile; z++)
        {
            tiles.Color = z % 2 == 0 ? new(0.36f, 0.38f, 0.4f) : new(0.42f, 0.44f, 0.46f);
            tiles.Box(new(0f, -0.05f, z * tile - 100f), new(Width, 0.1f, tile));
        }
        road.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.CastsShadow) = (tiles.Build("Road").Mesh, new("Road"), false));
    }
}
