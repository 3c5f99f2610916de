namespace Nimbo.UI;

/// <summary>Counts clan invitations to the player, requests to join the player's clan, or both.</summary>
public sealed class ClanBadge : BackendBadge
{
    public ClanBadgeMode DisplayMode;

    [Runtime]
    public IClan NimboClan { get; private set; } = null!;

    protected override void OnCreated() => NimboClan = NimboModule.Get<NimboClanModule>();

    protected override void OnEnabled()
    {
        Hear(NimboClan.OnCreateClan, _ => Refresh());
        Hear(NimboClan.OnLeaveClan, Refresh);
        Hear(NimboClan.OnJoinClan, _ => Refresh());
        Hear(NimboClan.OnDisbandClan, Refresh);
        Hear(NimboClan.OnProfileAccepted, _ => Refresh());
        Hear(NimboClan.OnProfileDeclined, _ => Refresh());
        Hear(NimboClan.OnDeclineInvation, _ => Refresh());
        Hear(NimboClan.OnProfileAcceptInvation, _ => Refresh());
        UpdateCount(0);
        base.OnEnabled();
    }

    public override void Request() =>
        NimboClan.GetClanBadge(answer =>
        {
            if (!answer.IsSuccess || IsDestroyed)
                return;
            UpdateCount(
                DisplayMode switch
                {
                    ClanBadgeMode.ALL => answer.InvationsCount + answer.RequestsCount,
                    ClanBadgeMode.REQUESTS => answer.RequestsCount,
                    ClanBadgeMode.INVATIONS => answer.InvationsCount,
                    _ => 0,
                }
            );
        });
}
