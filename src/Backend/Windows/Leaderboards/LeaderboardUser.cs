using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A player's row in a leaderboard. Pressing it opens the player's card.</summary>
public sealed class LeaderboardUser : Component, IScrollableItem<ProfileLeaderboardEntry>
{
    [Authored]
    public Image Background = null!;

    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Value = null!;

    [Authored]
    public PlaceDrawer Place = null!;

    [Authored]
    public AvatarDrawer Avatar = null!;
    public Color DefaultColor = Palette.Card;
    public Color ActiveColor = Palette.Raised;

    public void Display(ProfileLeaderboardEntry entry)
    {
        var isOwn = entry.ProfileID == NimboModule.Get<NimboProfileModule>().ProfileID;
        DisplayName.Text = entry.DisplayName;
        Value.Text = entry.StatisticValue.Localized();
        DisplayName.IsBold = Value.IsBold = isOwn;
        Background.Color = isOwn ? ActiveColor : DefaultColor;
        Place.Draw(entry.StatisticPosition);
        Avatar.LoadProfileAvatar(entry.ProfileID, entry.Avatar);
        Avatar.DrawOnlineStatus(entry.OnlineStatus);
        Avatar.SetClickable(entry.ProfileID);
    }

    /// <summary>Opens the player's card. The player's own row opens the profile window instead.</summary>
    public void Open()
    {
        if (Avatar.ProfileID == NimboModule.Get<NimboProfileModule>().ProfileID)
            UIView.ShowWindow(NimboScriptable.Get<ProfilePrefabs>().ProfileWindow);
        else
            Avatar.ClickAvatar();
    }

    internal static void Build(RectTransform root)
    {
        var look = PlayerRow.Add(root);
        look.Detail.Hidden();
        var place = PlaceDrawer.Add(look.Line);
        place.Transform.SetAsFirstSibling();
        var value = AddValue(look.Line);
        var row = root.SceneObject.AddComponent<LeaderboardUser>(u =>
        {
            u.Background = look.Ground;
            u.DisplayName = look.Name;
            u.Value = value;
            u.Place = place;
            u.Avatar = look.Avatar;
        });
        look.Opens(row, nameof(Open));
    }

    internal static TextLabel AddValue(Component line)
    {
        var value = Kit.Text(line, "", Sizes.Body, "Value", alignment: TextAlignment.Right).Sized(180f, 40f);
        value.Wraps = false;
        value.MinFontSize = 16f;
        value.HasEvenDigits = true;
        return value;
    }
}
