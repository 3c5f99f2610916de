/*
 * Turns the player's clan actions into FabClan calls, and their answers into results, stored
 * membership and signals. Report gets the caller's callback and a function that copies the answer;
 * when the player's own membership changes, that function first calls SetMembership or
 * ClearMembership, so signal handlers already see the new state. Calls on the player's own clan,
 * such as LeaveClan and KickClanMember, take Profile.ClanID and rely on the profile module being
 * in sync. Changes made by other players come in through GetClanBadge.
 */
namespace Nimbo;

/// <remarks>Founding, joining, and leaving; members, and the clan page.</remarks>
public sealed partial class NimboClanModule
{
    // ---- Any clan ----

    public void CreateClan(NimboCreateClanRequest request, Action<NimboCreateClanResult>? result) =>
        FabClan
            .CreateClan(
                new()
                {
                    ProfileID = Profile.ProfileID,
                    EntityID = Profile.EntityID,
                    DisplayName = request.DisplayName,
                    Description = request.Description,
                    AvatarInfo = request.AvatarInfo,
                    CustomData = request.CustomData,
                    Visibility = request.Visibility,
                }
            )
            .Report(
                result,
                (answer, r) =>
                {
                    // The founder's role is set here as admin, not read from the answer. The
                    // membership is stored before OnCreateClan is raised, so its handlers can
                    // already read CurrentClanID. OnJoinClan stays silent for a founder.
                    SetMembership(answer.ClanID, ClanMetaData.AdminRoleID, answer.ClanEntity);
                    r.ClanID = answer.ClanID;
                    r.GroupID = answer.GroupID;
                    r.ClanEntity = answer.ClanEntity;
                },
                OnCreateClan.Raise
            );

    /// <summary>
    /// Hands over the one clan that the answer holds. Looking up a clan never changes the stored
    /// membership.
    /// </summary>
    public void SearchClanByName(string clanName, Action<NimboGetClanEntityResult>? result) =>
        FabClan.SearchClan(clanName).Report(result, (answer, r) => r.ClanEntity = answer.ClanEntity);

    /// <summary>
    /// The entity goes only to the caller. Even when clanID is the player's own clan,
    /// CurrentClanEntity isn't refreshed.
    /// </summary>
    public void GetClanEntity(string clanID, NimboClanConstraints constraints, Action<NimboGetClanEntityResult>? result) =>
        FabClan.GetClanEntity(clanID, constraints).Report(result, (answer, r) => r.ClanEntity = answer.ClanEntity);

    /// <summary>
    /// Asks about the given profile, which needn't be the player; nothing falls back to
    /// Profile.ProfileID.
    /// </summary>
    public void GetClanOfProfile(string profileID, NimboClanConstraints constraints, Action<NimboGetClanEntityResult>? result) =>
        FabClan.GetClanOfProfile(profileID, constraints).Report(result, (answer, r) => r.ClanEntity = answer.ClanEntity);

    public void GetClanFullInformation(string clanID, Action<NimboGetClanFullInfoResult>? result) =>
        FabClan.GetClanFullInfo(clanID).Report(result, (answer, r) => r.Info = answer.Info);

    /// <summary>
    /// The roles come with the members, so a window can show both from one call.
    /// </summary>
    public void GetClanMemberships(string clanID, NimboProfileConstraints constraints, Action<NimboGetClanMembersResult>? result) =>
        FabClan
            .GetClanMembers(clanID, constraints)
            .Report(result, (answer, r) =>
                (r.ClanID, r.AvailableRoles, r.Members) = (answer.ClanID, answer.AvailableRoles, answer.Members)
            );

    // ---- Joining and leaving ----

    public void SendJoinRequest(string clanID, Action<NimboBaseResult>? result) =>
        FabClan.SendJoinRequest(Profile.ProfileID, clanID).Report(result);

    /// <summary>
    /// Join gets the clan ID from the argument, because it takes only the clan entity from the
    /// answer.
    /// </summary>
    public void JoinToClan(string clanID, Action<NimboJoinToClanResult>? result) =>
        FabClan.JoinToClan(Profile.ProfileID, clanID).Report(result, (answer, r) => Join(clanID, answer, r));

    /// <summary>
    /// Passes OnProfileAcceptInvation so that it is raised before OnJoinClan. A handler attached to
    /// both signals therefore runs twice for one accepted invitation.
    /// </summary>
    public void AcceptInvite(string clanID, Action<NimboJoinToClanResult>? result) =>
        FabClan.AcceptInvite(Profile.ProfileID, clanID).Report(result, (answer, r) => Join(clanID, answer, r, OnProfileAcceptInvation));

    /// <summary>
    /// Stores the membership, fills the result and only then raises the signals, since handlers
    /// receive the same r and may read CurrentClanID. The role is assumed to be the plain member
    /// role. If the backend reports another one, the next GetClanBadge corrects it and raises
    /// OnRoleChanged. A null first means that only OnJoinClan is raised.
    /// </summary>
    void Join(string clanID, FunctionAcceptInvationResult answer, NimboJoinToClanResult r, Signal<NimboJoinToClanResult>? first = null)
    {
        SetMembership(clanID, ClanMetaData.MemberRoleID, answer.ClanEntity);
        r.ClanID = clanID;
        r.ClanEntity = answer.ClanEntity;
        first?.Raise(r);
        OnJoinClan.Raise(r);
    }

    public void DeclineInvite(string clanID, Action<NimboDeclineInviteResult>? result) =>
        FabClan
            .DeclineInvite(Profile.ProfileID, clanID)
            .Report(result, (_, r) =>
            {
                // Must be set before the signal, because handlers get this same object. The empty
                // answer can't supply the ID.
                r.ClanID = clanID;
                OnDeclineInvation.Raise(r);
            });

    /// <summary>
    /// Profile.ClanID is read when the call is built, before ClearMembership empties it. The
    /// membership is kept until the answer is handled, and ClearMembership then raises OnLeaveClan.
    /// </summary>
    public void LeaveClan(Action<NimboBaseResult>? result) =>
        FabClan.LeaveClan(Profile.ProfileID, Profile.ClanID).Report(result, (_, _) => ClearMembership());

    public void DisbandClan(Action<NimboBaseResult>? result) =>
        FabClan
            .DisbandClan(Profile.ProfileID, Profile.ClanID)
            .Report(result, (_, _) =>
            {
                // This raises OnLeaveClan, so disbanding gives two signals, OnLeaveClan and then
                // OnDisbandClan. Handlers of both find CurrentClanID already empty, so they can't
                // look up the old clan there.
                ClearMembership();
                OnDisbandClan.Raise();
            });

    /// <summary>
    /// Passes on no clan ID; the request names only the inviter and the invited player.
    /// </summary>
    public void InviteToClan(string profileIDToInvite, Action<NimboInviteToClanResult>? result) =>
        FabClan
            .InviteToClan(Profile.ProfileID, profileIDToInvite)
            .Report(result, (answer, r) => (r.ProfileID, r.RoleId, r.Expires) = (answer.ProfileID, answer.RoleId, answer.Expires));

    public void GetProfileInvitations(NimboClanConstraints constraints, Action<NimboGetProfileInvationsResult>? result) =>
        FabClan.GetProfileInvations(Profile.ProfileID, constraints).Report(result, (answer, r) => r.Invites = answer.Invitations);

    public void GetClanBadge(Action<NimboGetClanBadgeResult>? result) =>
        FabClan
            .GetBadge(Profile.ProfileID)
            .Report(result, (answer, r) =>
            {
                r.InvationsCount = answer.InvationsCount;
                r.RequestsCount = answer.RequestsCount;
                // The stored membership is compared with the backend's view only here. Until
                // GetClanBadge is called again, being kicked, accepted or promoted by someone else
                // goes unnoticed.
                UpdateMembership(answer);
            });

    // ---- Actions of officers ----

    public void GetClanJoinRequestsList(NimboProfileConstraints constraints, Action<NimboGetClanJoinRequestListResult>? result) =>
        FabClan.GetJoinRequestList(Profile.ClanID, constraints).Report(result, (answer, r) => r.RequestList = answer.RequestList);

    public void AcceptProfileJoinRequest(string profileIDToAccept, Action<NimboAcceptDeclineClanRequestResult>? result) =>
        FabClan
            .AcceptJoinRequest(Profile.ProfileID, Profile.ClanID, profileIDToAccept)
            .Report(result, (answer, r) =>
            {
                // Set before the signal, so that handlers of OnProfileAccepted can show the new
                // member without another call.
                r.ProfileEntity = answer.ProfileEntity;
                OnProfileAccepted.Raise(r);
            });

    /// <summary>
    /// The answer is empty and nothing fills ProfileEntity here, so handlers of OnProfileDeclined
    /// can't rely on it.
    /// </summary>
    public void DeclineProfileJoinRequest(string profileIDToDecline, Action<NimboAcceptDeclineClanRequestResult>? result) =>
        FabClan
            .DeclineJoinRequest(Profile.ProfileID, Profile.ClanID, profileIDToDecline)
            .Report(result, (_, r) => OnProfileDeclined.Raise(r));

    /// <summary>
    /// Raises no signal on this client. The kicked player's own client finds out at its next
    /// GetClanBadge, when the clan ID in the answer no longer matches.
    /// </summary>
    public void KickClanMember(string profileIDToKick, Action<NimboBaseResult>? result) =>
        FabClan.KickMember(Profile.ProfileID, Profile.ClanID, profileIDToKick).Report(result);

    /// <summary>
    /// Reports the new role to the caller but leaves CurrentRoleID alone, which follows the badge
    /// answer instead.
    /// </summary>
    public void ChangeMemberRole(string memberProfileID, string newRoleID, Action<NimboChangeRoleResult>? result) =>
        FabClan
            .ChangeMemberRole(Profile.ProfileID, Profile.ClanID, memberProfileID, newRoleID)
            .Report(result, (answer, r) => (r.ProfileID, r.NewRole) = (answer.ProfileID, answer.NewRole));

    // ---- Clan page ----

    public void UpdateClanDescription(string description, Action<NimboBaseResult>? result) =>
        FabClan.UpdateDescription(Profile.ProfileID, Profile.ClanID, description).Report(result);

    public void UpdateClanAvatar(ClanAvatarInfo avatarInfo, Action<NimboBaseResult>? result) =>
        FabClan.UpdateAvatar(Profile.ProfileID, Profile.ClanID, avatarInfo).Report(result);

    public void UpdateClanVisibility(ClanVisibility visibility, Action<NimboBaseResult>? result) =>
        FabClan.UpdateVisibility(Profile.ProfileID, Profile.ClanID, visibility).Report(result);

    /// <summary>
    /// As with the other page updates, CurrentClanEntity keeps its old content. A window that shows
    /// the new name has to fetch the clan again or use the value it sent.
    /// </summary>
    public void UpdateClanDisplayName(string displayName, Action<NimboBaseResult>? result) =>
        FabClan.UpdateDisplayName(Profile.ProfileID, Profile.ClanID, displayName).Report(result);

    /// <summary>
    /// Works on the clan passed in, whereas the other page updates use Profile.ClanID.
    /// </summary>
    public void UpdateClanCustomData(string clanID, Dictionary<string, string> updateRequest, Action<NimboBaseResult>? result) =>
        FabClan.UpdateCustomData(Profile.ProfileID, clanID, updateRequest).Report(result);

    /// <summary>
    /// ClanID is copied from the argument, which lets a shared callback tell the answers for
    /// different clans apart.
    /// </summary>
    public void GetClanCustomData(string clanID, Action<NimboGetClanCustomDataResult>? result) =>
        FabClan
            .GetCustomData(Profile.ProfileID, clanID)
            .Report(result, (answer, r) => (r.ClanID, r.CustomData) = (clanID, answer.CustomData));
}
