namespace ZarnStudios;

/// <summary>The game's connection to other players.</summary>
public partial class MatchNetworkManager : Component
{
    public static MatchNetworkManager? Instance;

    public bool IsServerActive { get; protected set; }
    public bool IsClientConnected { get; protected set; }

    public virtual void ShutDownServer() => IsServerActive = false;
    public virtual void Disconnect() => IsClientConnected = false;
    public virtual void StopHost() => IsServerActive = IsClientConnected = false;
    public virtual void StopClient() => IsClientConnected = false;
}
