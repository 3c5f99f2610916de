namespace ZarnCharacter;

/// <summary>A piece of a figure. It works in a scene without a network as it does on the peer that everything is decided on.</summary>
public abstract class FigurePart : NetworkComponent
{
    [Runtime]
    NetworkIdentity? identityAbove;

    [Runtime]
    bool hasLooked;

    /// <summary>Others see the figure, too.</summary>
    public bool IsShared
    {
        get
        {
            if (!hasLooked)
                (identityAbove, hasLooked) = (GetComponentInParent<NetworkIdentity>(includeInactive: true), true);
            return identityAbove is { IsDestroyed: false } known && (known.IsOnServer || known.IsOnClient);
        }
    }

    /// <summary>Hands or thoughts on this peer drive the figure.</summary>
    public bool IsActingHere => !IsShared || IsSimulatedHere;

    /// <summary>What this peer says about hits and health holds for everybody.</summary>
    public bool IsDecidingHere => !IsShared || IsServer;
}
