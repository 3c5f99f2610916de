using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>The tab with the player's name, level, and avatar, as others see them.</summary>
public sealed class ProfileInheritPanel : UISubPanel
{
    [Authored]
    public TextLabel playerNameText = null!;

    [Authored]
    public LevelHeader header = null!;

    [Authored]
    public Button changeNameButton = null!;

    [Authored]
    public Button RecordButton = null!;

    [Authored]
    public ChangeNamePanel _changeNamePanel = null!;

    [Authored]
    public AvatarDrawer avatar = null!;

    static NimboProfileModule Profile => NimboModule.Get<NimboProfileModule>();

    protected override void OnEnabled()
    {
        Hear(changeNameButton.OnClick, ChangeNameButtonClicked);
        Hear(RecordButton.OnClick, static () => UIView.ShowWindow(NimboScriptable.Get<ProfilePrefabs>().ProfileWindow));
        Hear(Profile.OnDisplayNameUpdated, _ => ShowName());
        Hear(Profile.OnAvatarUpdated, _ => DrawAvatar());
    }

    public void Init()
    {
        ShowName();
        header.Show(Profile.CachedLevelInfo);
        DrawAvatar();
    }

    void DrawAvatar() => avatar.DisplaySpriteAvatar(Profile.Avatar?.AvatarID);

    void ShowName() => playerNameText.Text = Profile.DisplayName;

    public void ChangeNameButtonClicked()
    {
        _changeNamePanel.Show();
        _changeNamePanel.Init();
    }

    public static ProfileInheritPanel Add(Component parent)
    {
        const float size = 128f;
        var tab = Kit.Area(parent, "Profile tab").Filling();
        var frame = Kit.Fill(tab, "Frame", Palette.Raised, size).Sized(size, size).At(0f, 1f);
        var avatar = AvatarDrawer.Add(frame, size);
        var name = Kit.Text(tab, "", 44f, "Name", isBold: true);
        var rect = name.RectOf();
        rect.AnchorMin = new(0f, 1f);
        rect.AnchorMax = System.Numerics.Vector2.One;
        rect.OffsetMin = new(size + 28f, -96f);
        rect.OffsetMax = new(-290f, -32f);
        name.ForName(20f);
        var change = Kit.Button(tab, "Change name", icon: Icons.Edit).Sized(270f, Sizes.SmallButtonHeight).At(1f, 1f, 0f, -4f);
        var record = Kit.Button(tab, "My record", icon: Icons.Trophy).Sized(270f, Sizes.SmallButtonHeight).At(1f, 1f, 0f, -70f);
        var header = LevelHeader.Add(tab);
        var level = header.RectOf();
        level.AnchorMin = new(0f, 1f);
        level.AnchorMax = System.Numerics.Vector2.One;
        level.Pivot = new(0.5f, 1f);
        level.OffsetMin = new(0f, -252f);
        level.OffsetMax = new(0f, -156f);
        AvatarWindow.Add(Kit.Area(tab, "Pictures").Filling(0f, 0f, 0f, 280f));
        var panel = tab.SceneObject.AddComponent<ProfileInheritPanel>(p =>
        {
            p.playerNameText = name;
            p.header = header;
            p.avatar = avatar;
            p.changeNameButton = change;
            p.RecordButton = record;
            p._changeNamePanel = ChangeNamePanel.Add();
        });
        panel.Hide();
        return panel;
    }
}
