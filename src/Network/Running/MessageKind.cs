namespace ZarnNetwork;

/// <summary>The first byte of everything that is sent.</summary>
enum MessageKind : byte
{
    /// <summary>A record that the game sends, by its type.</summary>
    Record = 1,
    Command = 2,
    ClientCall = 3,

    /// <summary>The client has loaded what it needs and may be shown objects.</summary>
    Ready = 4,
    WantsPlayer = 5,

    /// <summary>The server takes the client in.</summary>
    Welcome = 6,
    Spawn = 7,

    /// <summary>Whose an object is has changed.</summary>
    Role = 8,
    Remove = 9,

    /// <summary>Changed values of one component, in either direction.</summary>
    Values = 10,

    /// <summary>Where a moving object is; one that gets lost doesn't matter.</summary>
    Pose = 11,

    /// <summary>What time it is: a client's question with its own, and the answer with both.</summary>
    Time = 12,
}
