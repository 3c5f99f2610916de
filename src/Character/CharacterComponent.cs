namespace ZarnCharacter;

/// <summary>Base class for a character's components. If the character isn't networked, this peer has full control over it.</summary>
public abstract class CharacterComponent : NetworkComponent
{
    [Runtime]
    NetworkIdentity? parentIdentity;

    [Runtime]
    bool hasSearched;

    /// <summary>Whether the character is networked.</summary>
    public bool IsNetworked
    {
        get
        {
            if (!hasSearched)
            {
                parentIdentity = GetComponentInParent<NetworkIdentity>(includeInactive: true);
                hasSearched = true;
            }
            return parentIdentity is { IsDestroyed: false } known && (known.IsOnServer || known.IsOnClient);
        }
    }

    /// <summary>Whether this peer controls the character, through its player or its AI.</summary>
    public bool IsControlledHere => !IsNetworked || IsSimulatedHere;

    /// <summary>Whether this peer decides on hits and health.</summary>
    public bool HasAuthority => !IsNetworked || IsServer;
}
