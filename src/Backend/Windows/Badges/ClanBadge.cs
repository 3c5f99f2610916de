namespace Nimbo.UI;

/// <summary>Counts clan invitations to the player, and requests to join the player's clan.</summary>
public sealed class ClanBadge : AskingBadge
{
    public ClanBadgeMode DisplayMode;

    [Runtime]
    public IClan NimboClan { get; private set; } = null!;

    protected override void OnCreated() => NimboClan = NimboModule.Get<NimboClanModule>();

    protected override void OnEnabled()
    {
        Hear(NimboClan.OnCreateClan, _ => AskAgain());
        Hear(NimboClan.OnLeaveClan, AskAgain);
        Hear(NimboClan.OnJoinClan, _ => AskAgain());
        Hear(NimboClan.OnDisbandClan, AskAgain);
        Hear(NimboClan.OnProfileAccepted, _ => AskAgain());
        Hear(NimboClan.OnProfileDeclined, _ => AskAgain());
        Hear(NimboClan.OnDeclineInvation, _ => AskAgain());
        Hear(NimboClan.OnProfileAcceptInvation, _ => AskAgain());
        UpdateCount(0);
        base.OnEnabled();
    }

    public override void Ask() =>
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
