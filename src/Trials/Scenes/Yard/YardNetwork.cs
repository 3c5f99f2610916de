using System.Numerics;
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
        Register(Template, isPlayer: false);
        var network = TrialNetwork.Place();
        network.SceneObject.AddComponent<YardNetwork>(y => y.Network = network);
    }

    /// <summary>Somebody with a rifle whom all machines see.</summary>
    public static void Register(string template, bool isPlayer) => Game.Current.Assets.Register(template, () =>
        Game.Current.Scenes.MakeTemplate(template[(template.LastIndexOf('/') + 1)..], figure => MakeWalker(figure, template, isPlayer)));

    static void MakeWalker(SceneObject figure, string template, bool isPlayer)
    {
        figure.AddComponent<NetworkIdentity>(i => i.Template = template);
        figure.AddComponent<NetworkTransform>();
        var body = Body.Add(figure.Transform, isWoman: false);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        figure.AddComponent<Dressed>();
        if (isPlayer) figure.AddComponent<ThirdPersonInput>(static hands => hands.Enabled = false);
        Walkers.MakeWalk(figure, body.Skeleton, side: 1, motor =>
            (motor.Weapons, motor.PlayerStartDelay) = ([motor.Weapon = Armoury.Rifle(body)], 0f));
        figure.AddComponent<NetworkRootMotion>();
    }

    protected override void OnStart()
    {
        if (Network.Server.IsActive) PlaceMarcher();
        else if (Network.Address.Length > 0) TrialNetwork.Connect(Network);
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
