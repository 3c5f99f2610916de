namespace ZarnCharacter;

/// <summary>Base class for the components of a character. Without a network, they work as on the server.</summary>
public abstract class FigurePart : NetworkComponent
{
    [Runtime]
    NetworkIdentity? identityAbove;

    [Runtime]
    bool hasLooked;

    /// <summary>Whether the character is networked.</summary>
    public bool IsShared
    {
        get
        {
            if (!hasLooked)
            {
                identityAbove = GetComponentInParent<NetworkIdentity>(includeInactive: true);
                hasLooked = true;
            }
            return identityAbove is { IsDestroyed: false } known && (known.IsOnServer || known.IsOnClient);
        }
    }

    /// <summary>Whether this peer controls the character, through its player or its AI.</summary>
    public bool IsActingHere => !IsShared || IsSimulatedHere;

    /// <summary>Whether this peer decides on hits and health.</summary>
    public bool IsDecidingHere => !IsShared || IsServer;
}
