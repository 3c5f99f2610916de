namespace NetworkTests;

/// <summary>A host and as many other players as the test needs. Everybody's copies of all objects are in the same game.</summary>
sealed class NetworkGame : TestGame
{
    public const string Template = "Things/Thing";

    public NetworkGame()
    {
        Game.Assets.Register(Template, static () => Make("Copy"));
        Host = new SceneObject("Host").AddComponent<Manager>();
    }

    public Manager Host { get; }
    public NetworkConnection Own => Host.Server.Connections[0];

    public static SceneObject Make(string name)
    {
        var thing = new SceneObject(name);
        thing.AddComponent<NetworkIdentity>(i => i.Template = Template);
        thing.AddComponent<Thing>();
        return thing;
    }

    public Manager Join(bool isFarAway = false)
    {
        var guest = new SceneObject("Guest").AddComponent<Manager>();
        guest.Dial = _ =>
        {
            var (serverEnd, clientEnd) = LocalLine.Make();
            if (isFarAway)
                (serverEnd, clientEnd) = (Slow(serverEnd, 1), Slow(clientEnd, 2));
            Host.Server.Accept(serverEnd);
            return clientEnd;
        };
        guest.StartClient();
        Frames(5);
        return guest;

        // Has the delays and losses of the whole path from one player to the other, via the server.
        static SlowLine Slow(ILine line, int seed) => new(line, new(seed), minDelay: 0.14, extraDelay: 0.12, lossShare: 0.1);
    }

    public sealed class Manager : NetworkManager
    {
        public List<string> Calls = [];

        protected override void OnStartServer() => Calls.Add("start server");

        protected override void OnStopServer() => Calls.Add("stop server");

        protected override void OnStartClient() => Calls.Add("start client");

        protected override void OnStopClient() => Calls.Add("stop client");

        protected override void OnServerReady(NetworkConnection client) => Calls.Add("ready");

        protected override void OnServerDisconnect(NetworkConnection client) => Calls.Add("lost");

        protected override void OnClientConnect()
        {
            Calls.Add("connected");
            base.OnClientConnect();
        }
    }
}
