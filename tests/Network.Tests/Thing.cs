namespace NetworkTests;

/// <summary>A networked object that records its calls.</summary>
sealed class Thing : NetworkComponent
{
    public List<string> Diary = [];

    [Synced(Hook = nameof(Renamed))]
    public string? Title
    {
        get;
        set => Set(ref field, value, bit: 1);
    }

    [Synced(IsOwners = true), Within(-90, 90)]
    public float Speed
    {
        get;
        set => Set(ref field, value, bit: 2);
    }

    void Renamed(string? old, string? now) => Diary.Add($"{old ?? "-"}>{now}");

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
        Diary.Add(what);
    }

    protected internal override void OnStartServer() => Diary.Add("server");

    protected internal override void OnStartClient() => Diary.Add("client");

    protected internal override void OnStartAuthority() => Diary.Add("authority");

    protected internal override void OnStartLocalPlayer() => Diary.Add("player");

    protected internal override void OnStopLocalPlayer() => Diary.Add("no player");

    protected internal override void OnStopAuthority() => Diary.Add("no authority");

    protected internal override void OnStopClient() => Diary.Add("no client");

    protected internal override void OnStopServer() => Diary.Add("no server");
}
