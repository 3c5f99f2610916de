namespace ZarnStudios;

public sealed partial class OnlineGameSpawner
{
    /// <summary>An open world with room for the player.</summary>
    public struct OpenWorldAssignMessage
    {
        public Guid matchId;
    }

    /// <summary>None has room: the player opens a new one.</summary>
    public struct OpenWorldCreateMessage
    {
        public Guid matchId;
    }
}
