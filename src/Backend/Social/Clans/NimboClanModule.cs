/*
 * Holds the player's membership and raises signals when it changes. SetMembership writes it both
 * to the profile module and here, ClearMembership empties it and raises OnLeaveClan, and
 * UpdateMembership compares it with a badge answer to choose between them. Init has to run before
 * any backend call, because it sets the modules that they use.
 */
namespace Nimbo;

/// <summary>Tracks the player's clan membership, and keeps the profile module in sync.</summary>
public sealed partial class NimboClanModule : NimboModule, IClan, IClanExpirience, IClanEconomy, IClanTasks
{
    FabClan FabClan = null!;
    NimboProfileModule Profile = null!;
    NimboItemsModule Items = null!;

    public Signal<NimboCreateClanResult> OnCreateClan { get; } = new();
    public Signal<NimboJoinToClanResult> OnJoinClan { get; } = new();
    public Signal OnLeaveClan { get; } = new();

    /// <summary>
    /// Raised after <see cref="OnLeaveClan"/> if the player didn't leave through this client, for example after being kicked.
    /// </summary>
    public Signal<ClanEntity> OnRemovedFromClan { get; } = new();

    public Signal OnDisbandClan { get; } = new();
    public Signal OnRoleChanged { get; } = new();
    public Signal<NimboAcceptDeclineClanRequestResult> OnProfileAccepted { get; } = new();
    public Signal<NimboAcceptDeclineClanRequestResult> OnProfileDeclined { get; } = new();
    public Signal<NimboDeclineInviteResult> OnDeclineInvation { get; } = new();
    public Signal<NimboJoinToClanResult> OnProfileAcceptInvation { get; } = new();

    /// <summary>
    /// An empty string, never null, stands for no clan; ParseClanInfo turns null into "".
    /// </summary>
    public string CurrentClanID { get; private set; } = "";
    public string CurrentRoleID { get; private set; } = "";
    /// <summary>
    /// Follows from CurrentClanID in ParseClanInfo, so set the two together there.
    /// </summary>
    public bool ExistInClan { get; private set; }
    public ClanEntity? CurrentClanEntity { get; private set; }

    protected override void Init()
    {
        FabClan = FabExecuter.Get<FabClan>();
        Profile = Get<NimboProfileModule>();
        Items = Get<NimboItemsModule>();
    }

    /// <summary>Stores the membership without sending anything or raising events.</summary>
    public void ParseClanInfo(string? clanID, string? roleID, ClanEntity? clanEntity)
    {
        CurrentClanID = clanID ?? "";
        CurrentRoleID = roleID ?? "";
        CurrentClanEntity = clanEntity;
        ExistInClan = CurrentClanID.Length > 0;
    }

    /// <summary>
    /// Keeps both copies equal: calls send the clan ID of Profile, while UpdateMembership compares
    /// the one here. Raising signals is left to the caller.
    /// </summary>
    void SetMembership(string clanID, string roleID, ClanEntity? clanEntity)
    {
        Profile.ParseClanInfo(clanID, clanEntity);
        ParseClanInfo(clanID, roleID, clanEntity);
    }

    void ClearMembership()
    {
        SetMembership("", "", null);
        OnLeaveClan.Raise();
    }

    /// <summary>Updates the membership. Since the last check, others may have accepted, promoted, or kicked the player.</summary>
    void UpdateMembership(FunctionGetClanBadgeResult answer)
    {
        if (answer.ClanID == CurrentClanID)
        {
            if (answer.ClanRoleID == CurrentRoleID)
                return;
            CurrentRoleID = answer.ClanRoleID;
            OnRoleChanged.Raise();
            return;
        }
        if (ExistInClan)
        {
            // Kept aside because ClearMembership sets CurrentClanEntity to null.
            var clan = CurrentClanEntity;
            ClearMembership();
            if (clan is not null)
                OnRemovedFromClan.Raise(clan);
        }
        // Without a new clan the work ends here. After a move from clan A to B, the signals are
        // OnLeaveClan, OnRemovedFromClan with A, then OnJoinClan with B.
        if (answer.ClanID.Length == 0)
            return;
        SetMembership(answer.ClanID, answer.ClanRoleID, answer.ClanEntity);
        // This result is built by hand and not through Report, so IsSuccess must be set here.
        OnJoinClan.Raise(
            new()
            {
                IsSuccess = true,
                ClanID = answer.ClanID,
                ClanEntity = answer.ClanEntity,
            }
        );
    }
}
