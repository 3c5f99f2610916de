namespace ZarnStudios;

/// <summary>Type of a request from a client to the match server.</summary>
public enum ServerMatchOperation : byte
{
    None = 0,
    Create = 1,
    Join = 2,
    Start = 3,
    RequestOpenWorld = 4,
    CreateOpenWorld = 5,
    JoinOpenWorld = 6,
    StartOpenWorld = 7,
    CreateOnlineRace = 8,
    JoinOnlineRace = 9,
    StartOnlineRace = 10,
    Cancel = 11,
    Leave = 12,
    Ready = 13,
    SpawnCar = 14,
    SpawnClothes = 15,
    ChatMessage = 16,
}
