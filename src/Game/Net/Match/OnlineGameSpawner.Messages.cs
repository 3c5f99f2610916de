namespace ZarnStudios;

public sealed partial class OnlineGameSpawner
{
    /// <summary>Assigns the player to an open world with a free place.</summary>
    public struct OpenWorldAssignMessage : INetworkRecord
    {
        public Guid matchId;
    }

    /// <summary>Tells the client to start a new open world, because none has a free place.</summary>
    public struct OpenWorldCreateMessage : INetworkRecord
    {
        public Guid matchId;
    }
}
