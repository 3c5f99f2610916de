/*
 * Gives game code three ways to work with profiles: properties that are read at once, methods that
 * return nothing and report through a callback, and signals for listeners that didn't make the
 * request. Methods without a player or profile ID concern the signed-in player, and overloads with
 * one can name somebody else. Properties marked nullable must be checked before use.
 */
namespace Nimbo;

/// <summary>Profile of the signed-in player, and requests about other players. Callbacks may be null; each one is called once.</summary>
public interface IProfile
{
    /// <summary>
    /// Carries the same result type as the callback of UpdateDisplayName, so one handler can serve
    /// both.
    /// </summary>
    Signal<NimboUpdateDisplayNameResult> OnDisplayNameUpdated { get; }
    Signal<NimboGetAccountInfoResult> OnAcountInfoGetted { get; }
    Signal<NimboLevelDataResult> OnPlayerExperienceUpdated { get; }
    /// <summary>
    /// Both AvatarURL and AvatarID may be null, so a listener has to handle either one missing.
    /// </summary>
    Signal<AvatarInfo> OnAvatarUpdated { get; }
    Signal<AccountLinkedInfo> OnLinkedAccountInfoChanged { get; }

    /// <summary>Empty if no player is signed in.</summary>
    string ProfileID { get; }
    string DisplayName { get; }
    string ClanID { get; }
    DateTime RegistrationDate { get; }
    string EntityID { get; }
    string EntityType { get; }
    EntityKey EntityKey { get; }
    /// <summary>
    /// Not nullable, unlike CachedProfileData. In a LevelInfo with nothing filled in, ExpStep is 0,
    /// so LevelProgress() returns 1 while ReachMaxLevel is false.
    /// </summary>
    LevelInfo CachedLevelInfo { get; }
    Dictionary<string, UserDataRecord>? CachedProfileData { get; }
    AccountLinkedInfo LinkedAccounts { get; }
    AvatarInfo? Avatar { get; }
    bool ExistInClan { get; }
    /// <summary>
    /// Nullable in its own right, so check it for null even after testing ExistInClan.
    /// </summary>
    ClanEntity? ClanEntity { get; }
    PlayFabAuthenticationContext? AuthenticationContex { get; }

    void UpdateDisplayName(string userName, Action<NimboUpdateDisplayNameResult>? result);
    void GetAccountInfo(Action<NimboGetAccountInfoResult>? result);
    void GetProfileAccountInfo(string userID, Action<NimboGetAccountInfoResult>? result);
    /// <summary>
    /// Takes the amount to add, not the new total.
    /// </summary>
    void AddExpirienceToProfile(int expToAdd, Action<NimboLevelDataResult>? result);
    void GetProfileLevelDetail(Action<NimboLevelDataResult>? result);
    void GetProfileLevelDetail(string profileID, Action<NimboLevelDataResult>? result);
    void GetLevelTable(Action<NimboGetLevelTableResult>? result);
    void GetProfileDetail(NimboGetProfileRequest request, Action<NimboGetProfileResult>? result);
    void GetProfileDetailByDisplayName(string displayName, NimboProfileConstraints constraints, Action<NimboGetProfileResult>? result);
    void GetProfilesDetails(NimboGetProfilesRequest request, Action<NimboGetProfilesResult>? result);
    void UpdateAvatarUrl(string url, Action<NimboUpdateAvatarUrlResult>? result);
    void UpdateAvatarID(string avatarID, Action<NimboUpdateAvatarIDResult>? result);
    void PurchaseAvatar(string avatarID, Action<NimboPurchaseAvatarResult>? result);
    void GrantAvatar(string avatarID, Action<NimboGrantAvatarResult>? result);
    void GetProfileData(string key, Action<NimboGetProfileDataResult>? result);
    void GetProfileData(string[] keys, Action<NimboGetProfileDataResult>? result);
    void GetProfileDataByPlayerID(string playerID, string key, Action<NimboGetProfileDataResult>? result);
    void GetProfileDataByPlayerID(string playerID, string[] keys, Action<NimboGetProfileDataResult>? result);
    void SaveProfileData(string key, string value, Action<NimboBaseResult>? result);
    void SaveProfileData(Dictionary<string, string> dataSet, Action<NimboBaseResult>? result);
    void GetAccountLinkedInfo(Action<NimboGetAccountLinkedInfoResult>? result);
    /// <summary>
    /// Takes no threshold, though FabProfile.UpdateProfileOnlineState requires one, so the
    /// implementation has to supply it.
    /// </summary>
    void UpdateOnlineState(Action<NimboBaseResult>? result);
    void BanProfile(NimboBanProfileRequest request, Action<NimboBanProfileResult>? result);
    void RevokeAllProfileBans(string profileID, Action<NimboBaseResult>? result);
    /// <summary>
    /// Expects a ban ID, while RevokeAllProfileBans and GetProfileBanList expect a profile ID.
    /// </summary>
    void RevokeProfileBan(string banID, Action<NimboBaseResult>? result);
    void GetProfileBanList(string profileID, Action<NimboBanListResult>? result);
    void GetProfileAvatarID(Action<NimboGetProfileAvatarIDResult>? result);
    void GetProfileAvatarID(string profileID, Action<NimboGetProfileAvatarIDResult>? result);
    void GetProfileAvatarTable(Action<NimboGetProfileAvatarTableResult>? result);
    void GetProfileAvatarTableWithStates(Action<NimboGetProfileAvatarTableWithStatesResult>? result);
    /// <summary>
    /// Has no ID parameter, so it can't be pointed at another player.
    /// </summary>
    void DeleteMasterPlayerAccount(Action<NimboBaseResult>? result);
}
