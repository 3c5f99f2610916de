namespace Nimbo;

public sealed class AvatarInfo
{
    /// <summary>A picture chosen by the player.</summary>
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

/// <summary>A built-in avatar with its state for the player.</summary>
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

/// <summary>One colored layer of a badge.</summary>
public sealed class ColorAvatar
{
    public string AvatarID = "";

    /// <summary>Index into the configured colors.</summary>
    public int ColorID;
}
