namespace Nimbo;

public enum ClanVisibility
{
    OPEN,
    BY_REQUEST,
}

/// <summary>A clan's summary; what wasn't asked for is absent.</summary>
public class ClanEntity
{
    public string ClanID = "";
    public string DisplayName = "";
    public string Description = "";
    public int MembersCount;
    public ClanVisibility Visibility;
    public ClanAvatarInfo? Avatar;
    public EntityLevelInfo? LevelInfo;
    public StatisticsInfo? Statistics;
    public DataInfo? ClanData;
}

public sealed class ClanAvatarInfo
{
    public string SimpleIconID = "";

    // A badge composed of three coloured layers.
    public ColorAvatar? ComplexBackground;
    public ColorAvatar? ComplexForeground;
    public ColorAvatar? ComplexEmblem;
}
