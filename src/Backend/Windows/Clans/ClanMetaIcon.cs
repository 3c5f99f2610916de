namespace Nimbo.UI;

/// <summary>Shows the clan's name, badge, level, and number of members.</summary>
public sealed class ClanMetaIcon : Component
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Members = null!;

    [Authored]
    public TextLabel Level = null!;

    [Authored]
    public ClanAvatarDrawer Avatar = null!;

    public void Init(ClanEntity entity)
    {
        DisplayName.Text = entity.DisplayName;
        Members.Text = entity.MembersCount.ToString();
        Level.Say("Level {0}", entity.LevelInfo?.Level ?? 0);
        Avatar.Load(entity.ClanID, entity.Avatar);
    }
}
