namespace NetworkTests;

/// <summary>A networked object that records its calls.</summary>
sealed class Thing : NetworkComponent
{
    public List<string> Calls = [];

    [Synced(Hook = nameof(Renamed))]
    public string? Title
    {
        get;
        set => Set(ref field, value, bit: 1);
    }

    [Synced(IsOwnerWritten = true), Within(-90, 90)]
    public float Speed
    {
        get;
        set => Set(ref field, value, bit: 2);
    }

    void Renamed(string? old, string? now) => Calls.Add($"{old ?? "-"}>{now}");

    [Command]
    public void CmdRename(string title)
    {
        if (ToServer(title))
            return;
        Title = title;
    }

    [Command(IsForAll = true)]
    public void CmdKnock(NetworkIdentity? knocker, [Within(0, 10)] float strength)
    {
        if (ToServer(knocker, strength))
            return;
        RpcHear($"{knocker.Alive()?.Name} {strength} by {Sender!.Id}");
    }

    [ClientCall]
    public void RpcHear(string what)
    {
        if (ToClients(what))
            return;
        Calls.Add(what);
    }

    protected internal override void OnStartServer() => Calls.Add("server");

    protected internal override void OnStartClient() => Calls.Add("client");

    protected internal override void OnStartAuthority() => Calls.Add("authority");

    protected internal override void OnStartLocalPlayer() => Calls.Add("player");

    protected internal override void OnStopLocalPlayer() => Calls.Add("no player");

    protected internal override void OnStopAuthority() => Calls.Add("no authority");

    protected internal override void OnStopClient() => Calls.Add("no client");

    protected internal override void OnStopServer() => Calls.Add("no server");
}
