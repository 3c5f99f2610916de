namespace ZarnNetwork;

/// <summary>Marks an object as shared between server and clients.</summary>
public sealed class NetworkIdentity : Component
{
    /// <summary>Asset that clients instantiate as their copy of the object.</summary>
    public string Template = "";

    [Runtime]
    Guid matchId;

    [Runtime]
    NetworkComponent[]? parts;

    [Runtime]
    internal bool IsDirty;

    /// <summary>Number that identifies the object for its whole life; 0 before it is spawned.</summary>
    [Runtime]
    public uint NetId { get; internal set; }

    /// <summary>Client with authority over the object. Only set on the server.</summary>
    [Runtime]
    public NetworkConnection? Owner { get; internal set; }

    [Runtime]
    internal NetworkServer? Server { get; set; }

    [Runtime]
    internal NetworkClient? Client { get; set; }

    public bool IsOnServer => Server is not null;
    public bool IsOnClient => Client is not null;

    /// <summary>Whether this game's client has authority over the object.</summary>
    [Runtime]
    public bool IsOwned { get; internal set; }

    /// <summary>Whether this game's player currently controls the object as their character or car.</summary>
    [Runtime]
    public bool IsLocalPlayer { get; internal set; }

    /// <summary>Only the owner and the players in the same match see the object. If empty, all players do.</summary>
    public Guid MatchId
    {
        get => matchId;
        set
        {
            if (matchId == value)
                return;
            matchId = value;
            Server?.MatchChanged(this);
        }
    }

    /// <summary>All network components of the object and its children, in the same order on every machine.</summary>
    internal NetworkComponent[] Parts => parts ??= FindParts();

    NetworkComponent[] FindParts()
    {
        var found = SceneObject.GetComponentsInChildren<NetworkComponent>(includeInactive: true);
        for (var i = 0; i < found.Length; i++)
            found[i].Index = checked((byte)i);
        return found;
    }

    internal void MarkDirty()
    {
        if (IsDirty)
            return;
        IsDirty = Server?.AddDirty(this) ?? Client?.AddDirty(this) ?? false;
    }

    internal void Call(Action<NetworkComponent> call)
    {
        foreach (var part in Parts)
        {
            if (part.IsDestroyed)
                continue;
            try
            {
                call(part);
            }
            catch (Exception e)
            {
                Log.Exception(e, part);
            }
        }
    }

    // ---- Start and stop on the client and the server, and changes of the player's role ----

    internal void StartOnClient(NetworkClient client)
    {
        Client = client;
        Call(static part =>
        {
            foreach (var value in part.Plan.Values)
                value.CallHookInitially(part);
        });
        Call(static part => part.OnStartClient());
    }

    internal void SetRole(bool isOwned, bool isLocalPlayer)
    {
        if (IsLocalPlayer && !isLocalPlayer)
        {
            IsLocalPlayer = false;
            Call(static part => part.OnStopLocalPlayer());
        }
        if (IsOwned != isOwned)
        {
            IsOwned = isOwned;
            Call(isOwned ? static part => part.OnStartAuthority() : static part => part.OnStopAuthority());
        }
        if (!isLocalPlayer || IsLocalPlayer)
            return;
        IsLocalPlayer = true;
        Call(static part => part.OnStartLocalPlayer());
    }

    internal void StopOnClient()
    {
        if (!IsOnClient)
            return;
        SetRole(false, false);
        Call(static part => part.OnStopClient());
        Client = null;
    }

    internal void StopOnServer()
    {
        Call(static part => part.OnStopServer());
        Server = null;
        Owner = null;
        IsDirty = false;
    }
}
