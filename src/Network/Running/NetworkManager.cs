namespace ZarnNetwork;

/// <summary>
/// Starts and stops this game's server and client, and handles their events. Both can run at the same time. Starting what already runs, or
/// stopping what doesn't, has no effect.
/// </summary>
public abstract partial class NetworkManager : Component
{
    static NetworkManager? serving;

    [Runtime]
    Action<ILine> accept = null!;

    [Runtime]
    public NetworkServer Server { get; private set; } = null!;

    [Runtime]
    public NetworkClient Client { get; private set; } = null!;

    /// <summary>Opens a line to the server at an address. Returns null if that's impossible.</summary>
    [Runtime]
    public Func<string, ILine?>? Dial { get; set; }

    /// <summary>Accepts players from other machines.</summary>
    [Runtime]
    public SocketListener? Listener { get; set; }

    /// <summary>Address of the server that the next client connects to.</summary>
    public string Address { get; set; } = "";

    /// <summary>0 means unlimited.</summary>
    public int MaxConnections { get; set; }

    internal static bool IsAnyServerActive => serving is { IsDestroyed: false, Server.IsActive: true };

    protected override void OnCreated()
    {
        Server = new();
        Client = new();
        accept = line =>
        {
            if (line.IsOutdated)
                line.Close();
            else
                Server.Accept(line);
        };
        Server.Connected += ServerConnected;
        Server.Ready += OnServerReady;
        Server.PlayerWanted += OnServerAddPlayer;
        Server.Disconnected += OnServerDisconnect;
        Client.Connected += OnClientConnect;
        Client.Disconnected += ClientDisconnected;
        Game.Current.MessagesArriving += Read;
        Game.Current.MessagesLeaving += Write;
    }

    protected override void OnDestroyed()
    {
        StopHost();
        Listener?.Dispose();
        Game.Current.MessagesArriving -= Read;
        Game.Current.MessagesLeaving -= Write;
    }

    void Read()
    {
        if (Server.IsActive)
        {
            Listener?.Poll(accept);
            Server.Read();
        }
        if (Client.IsActive)
            Client.Read();
    }

    void Write()
    {
        if (Client.IsActive)
            Client.Write();
        if (Server.IsActive)
            Server.Write();
    }

    // ---- Starting and stopping ----

    public void StartServer()
    {
        if (Server.IsActive)
            return;
        serving = this;
        Server.Start();
        OnStartServer();
    }

    /// <summary>Starts server and client in this program. They don't need a network.</summary>
    public void StartHost()
    {
        if (Client.IsActive)
            return;
        StartServer();
        var (serverEnd, clientEnd) = LocalLine.Make();
        Server.LocalClient = Client;
        Client.Start(clientEnd, Server);
        OnStartClient();
        Server.Accept(serverEnd, isLocal: true);
    }

    /// <summary>Connects to the server at <see cref="Address"/>.</summary>
    public void StartClient()
    {
        if (Client.IsActive)
            return;
        Client.Start(Dial?.Invoke(Address));
        OnStartClient();
    }

    public void StopClient()
    {
        if (!Client.IsActive)
            return;
        Client.Stop();
        Server.LocalClient = null;
        OnStopClient();
    }

    /// <summary>Also stops this game's own client if it is connected to the server.</summary>
    public void StopServer()
    {
        if (!Server.IsActive)
            return;
        if (Server.LocalClient is not null)
            StopClient();
        Server.Stop();
        OnStopServer();
    }

    public void StopHost()
    {
        StopClient();
        StopServer();
    }

    void ServerConnected(NetworkConnection client)
    {
        if (MaxConnections > 0 && Server.Connections.Count > MaxConnections)
            client.Disconnect();
        else
            OnServerConnect(client);
    }

    void ClientDisconnected()
    {
        OnClientDisconnect();
        StopClient();
    }

    // ---- Events ----

    protected virtual void OnStartServer() { }

    protected virtual void OnStopServer() { }

    protected virtual void OnServerConnect(NetworkConnection client) { }

    protected virtual void OnServerReady(NetworkConnection client) { }

    protected virtual void OnServerAddPlayer(NetworkConnection client) { }

    protected virtual void OnServerDisconnect(NetworkConnection client) { }

    protected virtual void OnStartClient() { }

    protected virtual void OnStopClient() { }

    protected virtual void OnClientConnect() => Client.SendReady();

    protected virtual void OnClientDisconnect() { }
}
