namespace ZarnStudios;

public sealed partial class MatchNetworkManager
{
    /// <summary>A client says who plays there; the token proves it.</summary>
    public struct AuthMessage
    {
        public string? PlayFabId,
            playerName,
            EntityToken;
    }

    /// <summary>A client asks how the cars around it look.</summary>
    public struct CustomizeMessage
    {
        public string? PlayFabId,
            EntityToken;
    }

    public struct CustomizeMessageForPlayer
    {
        public uint netID;
        public string? PlayFabId,
            itemId;
    }

    public struct OnlineRaceMessageForPlayer
    {
        public uint netID;
        public string? PlayFabId,
            itemId;
    }

    /// <summary>Who plays at the other end of a connection.</summary>
    public sealed class PlayfabIDMatch
    {
        public required NetworkConnection conn;
        public string playerPlayfabID = "",
            playerName = "";

        /// <summary>On foot and at the wheel.</summary>
        public DriverLook look = DriverLook.Stranger(0);
    }
}
