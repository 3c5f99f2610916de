namespace ZarnNetwork;

/// <summary>
/// Starts and stops this game's server and client, and is told what happens to them. Both work at once; starting what
/// runs, or stopping what doesn't, changes nothing.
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

    /// <summary>Opens a line to a server elsewhere; none when there is no way to one.</summary>
    [Runtime]
    public Func<string, ILine?>? Dial { get; set; }

    /// <summary>Where players from other machines come in.</summary>
    [Runtime]
    public SocketListener? Listener { get; set; }

    /// <summary>Where the next client looks for its server.</summary>
    public string Address { get; set; } = "";

    /// <summary>0 for any number.</summary>
    public int MaxConnections { get; set; }

    internal static bool IsAnyServerActive => serving is { IsDestroyed: false, Server.IsActive: true };

    protected override void OnCreated()
    {
        (Server, Client) = (new(), new());
        accept = line => Server.Accept(line);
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

    /// <summary>Server and client in this game: nothing leaves the program.</summary>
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

    /// <summary>Asks the server at <see cref="Address"/>.</summary>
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

    /// <summary>This game's own client can't go on without it.</summary>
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

    // ---- What happens to them ----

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
