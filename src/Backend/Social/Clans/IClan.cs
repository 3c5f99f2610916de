namespace Nimbo;

/// <summary>The player's clan: founding, joining, leaving, its members, and its page. The backend checks all permissions.</summary>
public interface IClan
{
    /// <summary>Raised after the player has founded a clan, once the caller's callback has run.</summary>
    Signal<NimboCreateClanResult> OnCreateClan { get; }

    /// <summary>Raised when the player has joined a clan in any way other than founding it.</summary>
    Signal<NimboJoinToClanResult> OnJoinClan { get; }

    /// <summary>Raised when the player no longer belongs to a clan, for whatever reason.</summary>
    Signal OnLeaveClan { get; }

    Signal OnDisbandClan { get; }

    /// <summary>Raised when somebody else has changed the player's role.</summary>
    Signal OnRoleChanged { get; }

    Signal<NimboAcceptDeclineClanRequestResult> OnProfileAccepted { get; }
    Signal<NimboAcceptDeclineClanRequestResult> OnProfileDeclined { get; }
    Signal<NimboDeclineInviteResult> OnDeclineInvation { get; }
    Signal<NimboJoinToClanResult> OnProfileAcceptInvation { get; }

    /// <summary>Empty if the player has no clan.</summary>
    string CurrentClanID { get; }

    string CurrentRoleID { get; }
    bool ExistInClan { get; }
    ClanEntity? CurrentClanEntity { get; }

    void CreateClan(NimboCreateClanRequest request, Action<NimboCreateClanResult>? result);
    void SearchClanByName(string clanName, Action<NimboGetClanEntityResult>? result);
    void GetClanEntity(string clanID, NimboClanConstraints constraints, Action<NimboGetClanEntityResult>? result);
    void GetClanOfProfile(string profileID, NimboClanConstraints constraints, Action<NimboGetClanEntityResult>? result);
    void GetClanFullInformation(string clanID, Action<NimboGetClanFullInfoResult>? result);
    void SendJoinRequest(string clanID, Action<NimboBaseResult>? result);
    void LeaveClan(Action<NimboBaseResult>? result);
    void DisbandClan(Action<NimboBaseResult>? result);
    void InviteToClan(string profileIDToInvite, Action<NimboInviteToClanResult>? result);
    void GetProfileInvitations(NimboClanConstraints constraints, Action<NimboGetProfileInvationsResult>? result);
    void DeclineInvite(string clanID, Action<NimboDeclineInviteResult>? result);
    void AcceptInvite(string clanID, Action<NimboJoinToClanResult>? result);
    void JoinToClan(string clanID, Action<NimboJoinToClanResult>? result);
    void UpdateClanDescription(string description, Action<NimboBaseResult>? result);
    void UpdateClanAvatar(ClanAvatarInfo avatarInfo, Action<NimboBaseResult>? result);
    void UpdateClanVisibility(ClanVisibility visibility, Action<NimboBaseResult>? result);
    void UpdateClanDisplayName(string displayName, Action<NimboBaseResult>? result);
    void UpdateClanCustomData(string clanID, Dictionary<string, string> updateRequest, Action<NimboBaseResult>? result);
    void GetClanCustomData(string clanID, Action<NimboGetClanCustomDataResult>? result);
    void GetClanJoinRequestsList(NimboProfileConstraints constraints, Action<NimboGetClanJoinRequestListResult>? result);
    void AcceptProfileJoinRequest(string profileIDToAccept, Action<NimboAcceptDeclineClanRequestResult>? result);
    void DeclineProfileJoinRequest(string profileIDToDecline, Action<NimboAcceptDeclineClanRequestResult>? result);
    void GetClanMemberships(string clanID, NimboProfileConstraints constraints, Action<NimboGetClanMembersResult>? result);

    /// <summary>Gets the badge counts. Also notices if others have accepted the player into a clan, or kicked the player.</summary>
    void GetClanBadge(Action<NimboGetClanBadgeResult>? result);

    void KickClanMember(string profileIDToKick, Action<NimboBaseResult>? result);
    void ChangeMemberRole(string memberProfileID, string newRoleID, Action<NimboChangeRoleResult>? result);
}
