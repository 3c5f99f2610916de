/*
 * Turns each profile operation into a BackendCall that joins a target, a request body and the type
 * of the reply. GetUserAccountInfo goes to the PlayFab client API; the other methods name an entry
 * of AzureFunctions. No state is kept between calls, and arguments go into the body as given, so
 * the caller supplies the right IDs. Several methods share a request type, and then the function
 * name or the property that is filled in decides what is asked.
 */
namespace Nimbo;

/// <summary>Creates the requests about player profiles.</summary>
public sealed class FabProfile : FabExecuter
{
    /// <summary>
    /// The key GetLevelTable sends with the profile ID. It is fixed here, so callers can't ask for
    /// another table.
    /// </summary>
    const string LevelTableKey = "NimboLevelTable";

    /// <summary>
    /// The ID goes into PlayFabId, not ProfileID, because this request is PlayFab's own type, as is
    /// the result.
    /// </summary>
    public BackendCall<GetAccountInfoResult> GetUserAccountInfo(string playerID) =>
        BackendCall.ToClient<GetAccountInfoRequest, GetAccountInfoResult>(PlayFabClientAPI.GetAccountInfo, new() { PlayFabId = playerID });

    /// <summary>
    /// The name and the profanity flag travel together in one body; the name isn't examined or
    /// changed here.
    /// </summary>
    public BackendCall<FunctionEmptyResult> UpdateUserDisplayName(string profileID, string displayName, bool profanityCheck) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateProfileDisplayName,
            new FunctionUpdateDisplayNameRequest
            {
                ProfileID = profileID,
                DisplayName = displayName,
                ProfanityCheck = profanityCheck,
            }
        );

    /// <summary>
    /// newExp is the amount to add, not the new total: it is sent as ExpToAdd. The reply is a
    /// LevelInfo extended with NewLevelReached and NewLevelReward, so one call gives both the
    /// updated level and what reaching it brought.
    /// </summary>
    public BackendCall<FunctionAddExpirienceResult> AddPlayerExpirience(string profileID, int newExp) =>
        BackendCall.ToFunction<FunctionAddExpirienceResult>(
            AzureFunctions.AddExperienceToPlayer,
            new FunctionAddExpRequest { ProfileID = profileID, ExpToAdd = newExp }
        );

    /// <summary>
    /// The reply holds totals, and LevelInfo derives progress from them. With CurrentExp 150,
    /// PrevLevelExp 100 and NextLevelExp 240, ExpOfCurrentLevel is 50 and ExpStep is 140.
    /// </summary>
    public BackendCall<LevelInfo> GetProfileExpirienceDetail(string profileID) =>
        BackendCall.ToFunction<LevelInfo>(AzureFunctions.GetProfileExperienceData, new FunctionBaseRequest { ProfileID = profileID });

    /// <summary>
    /// The reply is read as the base LevelTable, so it exposes the rows, multiplier and
    /// registration prize, but not the per-level events that ProfileLevelTable adds.
    /// </summary>
    public BackendCall<LevelTable> GetLevelTable(string profileID) =>
        BackendCall.ToFunction<LevelTable>(
            AzureFunctions.GetProfileLevelTable,
            new FunctionKeyRequest { ProfileID = profileID, Key = LevelTableKey }
        );

    /// <summary>
    /// Fills only ProfileID and Constraints. GetProfileDetailByDisplayName uses the same request
    /// type with DisplayName instead, so the function called must match the property that is set.
    /// </summary>
    public BackendCall<ProfileEntity> GetProfileDetail(string profileID, NimboProfileConstraints constraints) =>
        BackendCall.ToFunction<ProfileEntity>(
            AzureFunctions.GetProfileDetail,
            new FunctionGetProfileDetailRequest { ProfileID = profileID, Constraints = constraints }
        );

    /// <summary>
    /// ProfileID keeps its default here; the display name is what identifies the player.
    /// </summary>
    public BackendCall<ProfileEntity> GetProfileDetailByDisplayName(string displayName, NimboProfileConstraints constraints) =>
        BackendCall.ToFunction<ProfileEntity>(
            AzureFunctions.GetProfileDetailByDisplayName,
            new FunctionGetProfileDetailRequest { DisplayName = displayName, Constraints = constraints }
        );

    /// <summary>
    /// Asks for many profiles in one call, with a single set of constraints for the whole array.
    /// </summary>
    public BackendCall<FunctionProfilesResult> GetProfilesDetails(string[] profilesIDs, NimboProfileConstraints constraints) =>
        BackendCall.ToFunction<FunctionProfilesResult>(
            AzureFunctions.GetProfilesDetails,
            new FunctionGetProfilesDetailsRequest { ProfilesIDs = profilesIDs, Constraints = constraints }
        );

    /// <summary>
    /// The reply has PlayFab's own GetUserDataResult type although the call goes through a
    /// function. To read a single key, pass an array of one.
    /// </summary>
    public BackendCall<GetUserDataResult> GetProfileData(string profileID, string[] keys) =>
        BackendCall.ToFunction<GetUserDataResult>(
            AzureFunctions.GetProfilesData,
            new FunctionKeysRequest { ProfileID = profileID, Keys = keys }
        );

    /// <summary>
    /// Writes one pair. The overload with a dictionary calls a different function with a different
    /// body, so a change to one doesn't carry over to the other.
    /// </summary>
    public BackendCall<FunctionEmptyResult> SetProfileData(string profileID, string key, string value) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.SetProfilesData,
            new FunctionKeyPairRequest
            {
                ProfileID = profileID,
                Key = key,
                Value = value,
            }
        );

    /// <summary>
    /// Sends the whole set in one request, instead of one request for each key.
    /// </summary>
    public BackendCall<FunctionEmptyResult> SetProfileData(string profileID, Dictionary<string, string> dataSet) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.SetProfilesMultiplyData,
            new FunctionDictionaryRequest { ProfileID = profileID, Dictionary = dataSet }
        );

    /// <summary>
    /// The threshold is passed on as a plain number; its unit isn't stated or converted here.
    /// </summary>
    public BackendCall<FunctionEmptyResult> UpdateProfileOnlineState(string profileID, int onlineThreshold) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateProfileOnlineState,
            new FunctionUpdateOnlineRequest { ProfileID = profileID, OnlineThreshold = onlineThreshold }
        );

    /// <summary>
    /// Sets the player's own picture by address. Built-in avatars are chosen by ID through
    /// UpdateProfileAvatarID, which is a separate function.
    /// </summary>
    public BackendCall<FunctionEmptyResult> SetAvatarUrl(string profileID, string imageUrl) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.UpdateProfileImageURL,
            new FunctionUpdateURLRequest { ProfileID = profileID, URL = imageUrl }
        );

    /// <summary>
    /// PurchaseAvatar and GrantAvatar send the same FunctionIDRequest body, so only the function
    /// name tells selecting, buying and granting apart. A mixed-up name would still compile.
    /// </summary>
    public BackendCall<FunctionUpdateAvatarIDResult> UpdateProfileAvatarID(string profileID, string avatarID) =>
        BackendCall.ToFunction<FunctionUpdateAvatarIDResult>(
            AzureFunctions.UpdateProfileAvatarID,
            new FunctionIDRequest { ProfileID = profileID, ID = avatarID }
        );

    /// <summary>
    /// Sends only the IDs, without a price or currency.
    /// </summary>
    public BackendCall<FunctionPurchaseAvatarResult> PurchaseAvatar(string profileID, string avatarID) =>
        BackendCall.ToFunction<FunctionPurchaseAvatarResult>(
            AzureFunctions.PurchaseProfileAvatar,
            new FunctionIDRequest { ProfileID = profileID, ID = avatarID }
        );

    /// <summary>
    /// Same body as a purchase, but its own function and result type.
    /// </summary>
    public BackendCall<FunctionGrantAvatarResult> GrantAvatar(string profileID, string avatarID) =>
        BackendCall.ToFunction<FunctionGrantAvatarResult>(
            AzureFunctions.GrantProfileAvatar,
            new FunctionIDRequest { ProfileID = profileID, ID = avatarID }
        );

    /// <summary>
    /// The reply is a bare string, so it comes wrapped in ExecuteResult&lt;string&gt; rather than
    /// in a result class of its own.
    /// </summary>
    public BackendCall<ExecuteResult<string>> GetProfileAvatarID(string profileID) =>
        BackendCall.ToFunction<ExecuteResult<string>>(AzureFunctions.GetProfileAvatarID, new FunctionBaseRequest { ProfileID = profileID });

    /// <summary>
    /// The body names no player, so ProfileID stays at its default. Use
    /// GetProfileAvatarTableWithStates for anything that depends on the player.
    /// </summary>
    public BackendCall<AvatarsTable> GetProfileAvatarTable() =>
        BackendCall.ToFunction<AvatarsTable>(AzureFunctions.GetProfileAvatarTable, new FunctionBaseRequest());

    /// <summary>
    /// Needs the profile ID because each NimboAvatarState says whether the avatar is available,
    /// purchased, selected or locked by level for that player.
    /// </summary>
    public BackendCall<AvatarsTableWithStates> GetProfileAvatarTableWithStates(string profileID) =>
        BackendCall.ToFunction<AvatarsTableWithStates>(
            AzureFunctions.GetProfileAvatarTableWithStates,
            new FunctionBaseRequest { ProfileID = profileID }
        );

    /// <summary>
    /// The length is in whole hours, so a ban of two days is 48; uint rules out negative values.
    /// The reply is a BanDetail, whose BanId is the kind of ID RevokeProfileBan takes.
    /// </summary>
    public BackendCall<BanDetail> BanProfile(string profileID, string reason, uint hours) =>
        BackendCall.ToFunction<BanDetail>(
            AzureFunctions.BanProfile,
            new FunctionBanProfileRequest
            {
                ProfileID = profileID,
                Reason = reason,
                Hours = hours,
            }
        );

    /// <summary>
    /// Identifies the bans by player, so no ban ID is needed.
    /// </summary>
    public BackendCall<FunctionEmptyResult> RevokeAllBans(string profileID) =>
        BackendCall.ToFunction<FunctionEmptyResult>(AzureFunctions.RevokeAllBansProfile, new FunctionBaseRequest { ProfileID = profileID });

    /// <summary>
    /// Takes the ID of a ban, not of a player. Both are strings, so the compiler won't notice a
    /// mix-up.
    /// </summary>
    public BackendCall<FunctionEmptyResult> RevokeProfileBan(string banID) =>
        BackendCall.ToFunction<FunctionEmptyResult>(AzureFunctions.RevokeBanProfile, new FunctionRevokeBanRequest { BanID = banID });

    /// <summary>
    /// Asks by player, like RevokeAllBans.
    /// </summary>
    public BackendCall<FunctionBanResult> GetProfileBans(string profileID) =>
        BackendCall.ToFunction<FunctionBanResult>(AzureFunctions.GetProfileBans, new FunctionBaseRequest { ProfileID = profileID });

    /// <summary>Needs no body: the service deletes the account of the signed-in player.</summary>
    public BackendCall<FunctionEmptyResult> DeleteMasterPlayerAccount() =>
        BackendCall.ToFunction<FunctionEmptyResult>(AzureFunctions.DeleteMasterPlayerAccount);
}
