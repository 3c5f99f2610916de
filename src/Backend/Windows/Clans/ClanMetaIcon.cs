namespace Nimbo.UI;

/// <summary>The way to the clan's own page, under the clan's name.</summary>
public sealed class ClanMetaIcon : Component
{
    [Authored]
    public TextLabel DisplayName = null!,
        Members = null!,
        Level = null!;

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
