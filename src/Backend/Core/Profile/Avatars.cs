namespace Nimbo;

public sealed class AvatarInfo
{
    /// <summary>A picture of the player's choice.</summary>
    public string? AvatarURL;

    /// <summary>One of the built-in avatars.</summary>
    public string? AvatarID;
}

/// <summary>A built-in avatar.</summary>
public class NimboSpriteAvatar
{
    public string ID = "";
    public bool HasLevelLimit;
    public bool Purchasable;
    public int LevelLimit;
    public NimboPrice? Price;

    public NimboAvatarState ToState() =>
        new()
        {
            ID = ID,
            HasLevelLimit = HasLevelLimit,
            Purchasable = Purchasable,
            LevelLimit = LevelLimit,
            Price = Price,
        };
}

/// <summary>A built-in avatar and where the player stands towards it.</summary>
public sealed class NimboAvatarState : NimboSpriteAvatar
{
    public bool IsAvailable;
    public bool Purchased;
    public bool Selected;
    public bool LockedByLevel;
}

public sealed class AvatarsTable
{
    public List<NimboSpriteAvatar> Avatars = [];
}

public sealed class AvatarsTableWithStates
{
    public List<NimboAvatarState> AvatarStates = [];
}

/// <summary>One coloured layer of a composed badge.</summary>
public sealed class ColorAvatar
{
    public string AvatarID = "";

    /// <summary>Place in the configured colours.</summary>
    public int ColorID;
}
