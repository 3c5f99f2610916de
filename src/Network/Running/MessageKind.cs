namespace ZarnNetwork;

/// <summary>First byte of every message.</summary>
enum MessageKind : byte
{
    /// <summary>A record sent by the game, identified by its type.</summary>
    Record = 1,

    Command = 2,
    ClientCall = 3,

    /// <summary>The client has finished loading and can receive objects.</summary>
    Ready = 4,

    WantsPlayer = 5,

    /// <summary>The server has accepted the client.</summary>
    Welcome = 6,

    Spawn = 7,

    /// <summary>The client's role for an object has changed: whether it owns the object, or controls it as its player.</summary>
    Role = 8,

    Remove = 9,

    /// <summary>Changed values of one component, in either direction.</summary>
    Values = 10,

    /// <summary>Pose of a moving object, sent unreliably.</summary>
    Pose = 11,

    /// <summary>Clock synchronization. The client's request contains its time, and the server's response contains both times.</summary>
    Time = 12,
}
