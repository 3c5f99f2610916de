using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The page of rewards: the season at the top, then offers, and buttons to the windows with everything else.</summary>
public sealed class RewardsPanel : UIBasePanel
{
    public override void Show()
    {
        base.Show();
        // Preload the large photos of the events window.
        foreach (var photo in Nimbo.NimboScriptable.Get<Nimbo.EventsIcons>().Photos.Values)
            PhotoView.Prepare(photo);
    }

    public static RewardsPanel Add(Component canvas)
    {
        const float margin = 24f;
        const float gap = 16f;
        var page = LobbyLook.Page(canvas, "Rewards page");
        var pane = Kit.SidePane(page, LobbyLook.SideWidth);
        var column = Kit.Column(pane, "Content", gap).FillingAll(margin);
        var seasons = Kit.Column(column, "Seasons", gap);
        seasons.SceneObject.AddComponent<BattlePassFrameLoader>(l => l.Root = seasons.Transform);
        var offers = Kit.Row(column, "Offers", gap);
        offers.FillsAcross = false;
        offers.SceneObject.AddComponent<SpecialOfferFrameLoader>(l => l.Root = offers.Transform);
        var buttons = Kit.Grid(column, (LobbyLook.SideWidth - 2f * margin - 2f * gap) / 3f, 172f, "Ways", gap, columns: 3);
        IconsPanel.Add(
            buttons,
            ("PRIZE WHEEL", Icons.Fortune, nameof(IconsPanel.ShowRoulette)),
            ("ACHIEVEMENTS", Icons.Trophy, nameof(IconsPanel.ShowAchievements)),
            ("BOXES", Icons.Gift, nameof(IconsPanel.ShowLootBox)),
            ("ITEMS", Icons.Bag, nameof(IconsPanel.ShowInvertory)),
            ("WORKSHOP", Icons.Wrench, nameof(IconsPanel.ShowForge)),
            ("EVENTS", Icons.Calendar, nameof(IconsPanel.ShowEvents))
        );
        BaseBadge.Add<RouletteBadge>(buttons.Transform.Find("PRIZE WHEEL")!);
        BaseBadge.Add<AchievementsBadge>(buttons.Transform.Find("ACHIEVEMENTS")!);
        BaseBadge.Add<LootBoxBadge>(buttons.Transform.Find("BOXES")!);
        BaseBadge.Add<EventsBadge>(buttons.Transform.Find("EVENTS")!);
        var panel = page.SceneObject.AddComponent<RewardsPanel>();
        panel.Hide();
        return panel;
    }
}
