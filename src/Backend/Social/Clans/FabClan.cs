/*
 * Builds the backend calls for clans by pairing the name of an Azure function with a request
 * object and the type of the expected answer, through BackendCall.ToFunction. Nothing here keeps
 * state, checks an argument or touches the stored membership. NimboClanModule passes in the IDs of
 * the player and the clan, then handles the answer through Report. Calls whose request is just a
 * profile and a clan share ToClan, and the others fill a request of their own.
 */
namespace Nimbo;

/// <summary>Backend calls for clans and their members.</summary>
public sealed partial class FabClan : FabExecuter
{
    // ---- Any clan ----

    public BackendCall<FunctionCreateClanResult> CreateClan(FunctionCreateClanRequest request) =>
        BackendCall.ToFunction<FunctionCreateClanResult>(AzureFunctions.CreateClan, request);

    /// <summary>
    /// The clan name travels in the general ID field, which InviteToClan uses for a profile ID
    /// instead. The answer holds a single clan entity, not a list of matches.
    /// </summary>
    public BackendCall<FunctionGetClanEntityResult> SearchClan(string clanName) =>
        BackendCall.ToFunction<FunctionGetClanEntityResult>(AzureFunctions.FindClan, new FunctionIDRequest { ID = clanName });

    /// <summary>
    /// Sets ClanID and leaves ProfileID unset. GetClanOfProfile sends the same request type the
    /// other way round, so the function name and the filled field have to match.
    /// </summary>
    public BackendCall<FunctionGetClanEntityResult> GetClanEntity(string clanID, NimboClanConstraints constraints) =>
        BackendCall.ToFunction<FunctionGetClanEntityResult>(
            AzureFunctions.GetClanEntity,
            new GetClanEntityRequest { ClanID = clanID, Constraints = constraints }
        );

    /// <summary>
    /// Finds the clan through one of its members: ProfileID is set and ClanID stays unset.
    /// </summary>
    public BackendCall<FunctionGetClanEntityResult> GetClanOfProfile(string profileID, NimboClanConstraints constraints) =>
        BackendCall.ToFunction<FunctionGetClanEntityResult>(
            AzureFunctions.GetClanOfProfile,
            new GetClanEntityRequest { ProfileID = profileID, Constraints = constraints }
        );

    /// <summary>
    /// Sends neither the caller's profile ID nor constraints, so the caller can't narrow down what
    /// comes back, as it can with GetClanEntity.
    /// </summary>
    public BackendCall<FunctionGetClanFullInfoResult> GetClanFullInfo(string clanID) =>
        BackendCall.ToFunction<FunctionGetClanFullInfoResult>(
            AzureFunctions.GetClanFullInformation,
            new FunctionClanRequest { ClanID = clanID }
        );

    /// <summary>
    /// Takes constraints for profiles, not for clans, because the answer describes members. It also
    /// brings the clan's available roles.
    /// </summary>
    public BackendCall<FunctionGetClanMembersResult> GetClanMembers(string clanID, NimboProfileConstraints constraints) =>
        BackendCall.ToFunction<FunctionGetClanMembersResult>(
            AzureFunctions.GetClanMembers,
            new FunctionGetClanProfilesRequest { ClanID = clanID, Constraints = constraints }
        );

    // ---- Joining and leaving ----

    public BackendCall<FunctionEmptyResult> SendJoinRequest(string profileID, string clanID) =>
        ToClan<FunctionEmptyResult>(AzureFunctions.SendClanJoinRequest, profileID, clanID);

    /// <summary>
    /// Has the same answer type as AcceptInvite, which lets NimboClanModule handle both answers in
    /// its Join method.
    /// </summary>
    public BackendCall<FunctionAcceptInvationResult> JoinToClan(string profileID, string clanID) =>
        ToClan<FunctionAcceptInvationResult>(AzureFunctions.JoinToClan, profileID, clanID);

    /// <summary>
    /// An invitation is named by its clan: clanID is the clan that sent it, and no separate
    /// invitation ID exists in the request.
    /// </summary>
    public BackendCall<FunctionAcceptInvationResult> AcceptInvite(string profileID, string clanID) =>
        ToClan<FunctionAcceptInvationResult>(AzureFunctions.AcceptClanInvation, profileID, clanID);

    /// <summary>
    /// The answer is empty, so a caller that needs the clan ID afterwards must keep its own copy,
    /// as NimboClanModule.DeclineInvite does.
    /// </summary>
    public BackendCall<FunctionEmptyResult> DeclineInvite(string profileID, string clanID) =>
        ToClan<FunctionEmptyResult>(AzureFunctions.DeclineClanInvation, profileID, clanID);

    /// <summary>
    /// Changes nothing on the client. NimboClanModule drops the stored membership when it handles
    /// the answer.
    /// </summary>
    public BackendCall<FunctionEmptyResult> LeaveClan(string profileID, string clanID) =>
        ToClan<FunctionEmptyResult>(AzureFunctions.LeaveClan, profileID, clanID);

    /// <summary>
    /// Sends the same request as LeaveClan. Only the function name tells the two apart, so a mix-up
    /// of the constants would still compile.
    /// </summary>
    public BackendCall<FunctionEmptyResult> DisbandClan(string profileID, string clanID) =>
        ToClan<FunctionEmptyResult>(AzureFunctions.DisbandClan, profileID, clanID);

    /// <summary>
    /// The request holds no clan ID: ProfileID is the inviter and ID is the invited player. Both
    /// are plain strings, so the compiler won't notice if they are swapped.
    /// </summary>
    public BackendCall<FunctionInviteToClanResult> InviteToClan(string profileID, string profileIDToInvite) =>
        BackendCall.ToFunction<FunctionInviteToClanResult>(
            AzureFunctions.InviteToClan,
            new FunctionIDRequest { ProfileID = profileID, ID = profileIDToInvite }
        );

    /// <summary>
    /// Takes constraints for clans, while GetJoinRequestList, which lists requests from the clan's
    /// side, takes constraints for profiles.
    /// </summary>
    public BackendCall<FunctionGetInvationsResult> GetProfileInvations(string profileID, NimboClanConstraints constraints) =>
        BackendCall.ToFunction<FunctionGetInvationsResult>(
            AzureFunctions.GetProfileInvations,
            new FunctionGetInvationsRequest { ProfileID = profileID, Constraints = constraints }
        );

    /// <summary>
    /// Sends no clan ID, so it can be called while the player has no clan. Besides the counts, the
    /// answer carries the clan ID, role ID and clan entity that NimboClanModule.UpdateMembership
    /// compares with its stored values.
    /// </summary>
    public BackendCall<FunctionGetClanBadgeResult> GetBadge(string profileID) =>
        BackendCall.ToFunction<FunctionGetClanBadgeResult>(AzureFunctions.GetClanBadge, new FunctionBaseRequest { ProfileID = profileID });

    // ---- Actions of officers ----

    public BackendCall<FunctionGetJoinRequestListResult> GetJoinRequestList(string clanID, NimboProfileConstraints constraints) =>
        BackendCall.ToFunction<FunctionGetJoinRequestListResult>(
            AzureFunctions.GetClanJoinRequestList,
            new FunctionGetClanProfilesRequest { ClanID = clanID, Constraints = constraints }
        );

    /// <summary>
    /// ProfileID is the player who acts and ProfileIDToJoin is the applicant. All three parameters
    /// are strings, so keep the order of actor, clan, target that the officer calls share.
    /// </summary>
    public BackendCall<FunctionAcceptJoinRequestResult> AcceptJoinRequest(string profileID, string clanID, string profileIDToJoin) =>
        BackendCall.ToFunction<FunctionAcceptJoinRequestResult>(
            AzureFunctions.AcceptClanJoinRequest,
            new FunctionAcceptJoinRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                ProfileIDToJoin = profileIDToJoin,
            }
        );

    /// <summary>
    /// Reuses the request type of AcceptJoinRequest, so the function name alone makes this a
    /// refusal. The answer is empty, whereas accepting returns the applicant's profile entity.
    /// </summary>
    public BackendCall<FunctionEmptyResult> DeclineJoinRequest(string profileID, string clanID, string profileIDToJoin) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.DeclineClanJoinRequest,
            new FunctionAcceptJoinRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                ProfileIDToJoin = profileIDToJoin,
            }
        );

    /// <summary>
    /// ProfileID is the player who kicks, and ProfileIDToKick is the one who has to go.
    /// </summary>
    public BackendCall<FunctionEmptyResult> KickMember(string profileID, string clanID, string profileIDToKick) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.KickClanMember,
            new FunctionKickClanMemberRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                ProfileIDToKick = profileIDToKick,
            }
        );

    /// <summary>
    /// The member whose role changes goes into ProfileIDToChange, while ProfileID remains the
    /// acting player. With four strings in a row, check the order at each call.
    /// </summary>
    public BackendCall<FunctionChangeClanRoleResult> ChangeMemberRole(
        string profileID,
        string clanID,
        string memberProfileID,
        string newRoleID
    ) =>
        BackendCall.ToFunction<FunctionChangeClanRoleResult>(
            AzureFunctions.ChangeClanMemberRole,
            new FunctionChangeRoleRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                ProfileIDToChange = memberProfileID,
                NewRoleID = newRoleID,
            }
        );

    // ---- Clan page: each function updates only the field that it is named after ----

    public BackendCall<FunctionEmptyResult> UpdateDisplayName(string profileID, string clanID, string displayName) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateClanDisplayName,
            new FunctionUpdateClanMetaDataRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                DisplayName = displayName,
            }
        );

    /// <summary>
    /// Leaves the other page fields of the shared request at their defaults. Sent to
    /// UpdateClanDisplayName, for example, this request would carry no display name, so the
    /// function and the filled field must be changed together.
    /// </summary>
    public BackendCall<FunctionEmptyResult> UpdateDescription(string profileID, string clanID, string description) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateClanDescription,
            new FunctionUpdateClanMetaDataRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                Description = description,
            }
        );

    /// <summary>
    /// Changes later what CreateClan sets at the founding through the Visibility of its own
    /// request.
    /// </summary>
    public BackendCall<FunctionEmptyResult> UpdateVisibility(string profileID, string clanID, ClanVisibility visibility) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateClanVisibility,
            new FunctionUpdateClanMetaDataRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                Visibility = visibility,
            }
        );

    /// <summary>
    /// Sends the avatar as one whole object. Nothing is merged with the current avatar here, so the
    /// caller must fill in the parts that should stay the same.
    /// </summary>
    public BackendCall<FunctionEmptyResult> UpdateAvatar(string profileID, string clanID, ClanAvatarInfo avatarInfo) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateClanAvatar,
            new FunctionUpdateClanMetaDataRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                AvatarInfo = avatarInfo,
            }
        );

    /// <summary>
    /// Has its own request type, because the data is a dictionary and not a page field. Only the
    /// entries passed in are sent; the existing data is neither read nor merged on this side.
    /// </summary>
    public BackendCall<FunctionEmptyResult> UpdateCustomData(string profileID, string clanID, Dictionary<string, string> updateRequest) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateClanCustomData,
            new FunctionUpdateCustomDataRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                UpdateRequest = updateRequest,
            }
        );

    /// <summary>
    /// Sends the caller's profile ID along with the clan ID, unlike GetClanFullInfo, which sends
    /// the clan ID alone.
    /// </summary>
    public BackendCall<FunctionCustomDataResult> GetCustomData(string profileID, string clanID) =>
        ToClan<FunctionCustomDataResult>(AzureFunctions.GetClanCustomData, profileID, clanID);

    /// <summary>
    /// T must be the answer type of the named function. The compiler can't check that, since
    /// function is a plain string. For example, LeaveClan("p1", "c1") sends ProfileID "p1" and
    /// ClanID "c1" to AzureFunctions.LeaveClan and expects a FunctionEmptyResult.
    /// </summary>
    static BackendCall<T> ToClan<T>(string function, string profileID, string clanID) =>
        BackendCall.ToFunction<T>(function, new FunctionClanRequest { ProfileID = profileID, ClanID = clanID });
}
