namespace Nimbo;

public enum ClanVisibility
{
    OPEN,
    BY_REQUEST,
}

/// <summary>A clan's summary. Data that wasn't requested keeps its default value.</summary>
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

    // A badge made of three colored layers.
    public ColorAvatar? ComplexBackground;
    public ColorAvatar? ComplexForeground;
    public ColorAvatar? ComplexEmblem;
}
