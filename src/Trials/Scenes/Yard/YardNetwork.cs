using System.Numerics;
using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// On a game server (<c>--serve PORT --scene yard</c>) somebody marches round the yard; who comes with <c>--game-server</c> sees him
/// there.
/// </summary>
[CallOrder(2000)] // Feet are measured where they are shown.
sealed class YardNetwork : Component
{
    const string Template = "Trials/Marcher";
    /// <summary>Seconds until the clocks of both sides know each other.</summary>
    const float Settles = 3f;

    [Authored] public MatchNetworkManager Network = null!;

    public static void Place()
    {
        Game.Current.Assets.Register(Template, static () => Game.Current.Scenes.MakeTemplate("Marcher", MakeWalker));
        var holder = new SceneObject("Network");
        var matches = holder.AddComponent<OnlineGameSpawner>();
        var network = holder.AddComponent<MatchNetworkManager>(m => m.onlineGameSpawner = matches);
        network.Prove = static player => Task.FromResult(player.playerName);
        holder.AddComponent<YardNetwork>(y => y.Network = network);
    }

    static void MakeWalker(SceneObject figure)
    {
        figure.AddComponent<NetworkIdentity>(static i => i.Template = Template);
        figure.AddComponent<NetworkTransform>();
        var body = Body.Add(figure.Transform, isWoman: false);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        figure.AddComponent<Dressed>();
        Walkers.MakeWalk(figure, body.Skeleton, side: 1, motor => motor.Weapons = [motor.Weapon = Armoury.Rifle(body)]);
        figure.AddComponent<NetworkRootMotion>();
    }

    protected override void OnStart()
    {
        if (Network.Server.IsActive) PlaceMarcher();
        else if (Network.Address.Length > 0) NimboModule.Get<NimboAuthModule>().LoginWithDevice(_ => Network.StartClient());
        Game.Current.Figures.Offer("sharedFeetSlipCm", this, () => SlipCm);
        Game.Current.Figures.Offer("shared", this, () => Marchers.Count());
    }

    sealed class Dressed : Component
    {
        protected override void OnStart() => Dressing.PutOn(GetComponentInChildren<Body>()!, [.. DriverLook.Stranger(2).Clothes]);
    }

    void PlaceMarcher()
    {
        var template = Game.Current.Assets.Load<SceneObject>(Template)!;
        var figure = SceneObject.Instantiate(template, new(0f, 0f, -12f), Quaternion.Identity);
        figure.AddComponent<Marcher>(m => m.Centre = new(0f, 0f, -13f));
        figure.SetActive(true);
        Network.Server.Spawn(figure);
    }

    protected override void OnLateFrame()
    {
        if (Time.Now < Settles) return;
        foreach (var feet in Marchers)
            if (feet.GetComponent<Animator>()?.Avatar is { } body) feet.Measure(body);
    }

    IEnumerable<FootPlanter> Marchers =>
        Network.Client.Spawned.Values.Select(static one => one.GetComponent<FootPlanter>()).OfType<FootPlanter>();
    float SlipCm => Marchers.Select(static one => one.SlipCm).DefaultIfEmpty().Max();
}
