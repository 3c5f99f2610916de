/*
 * Sends the profile operations to the backend through FabProfile and turns each answer into the
 * result type that the caller expects. Report takes the caller's callback and a function that
 * fills the result, and some operations also pass it a step to run afterward. Answers about the
 * signed-in player also update the state that the module caches, such as DisplayName, Avatar,
 * CachedLevelInfo and CachedProfileData, whereas answers about other players go only into the
 * result. ProfileID tells the two apart, so the operations on the player's own data need a
 * completed sign-in. Purchases and level rewards also pass requests to the currency and inventory
 * modules.
 */
namespace Nimbo;

/// <remarks>The operations of the module. Events that must precede the callback are raised while the result is filled.</remarks>
public sealed partial class NimboProfileModule
{
    // ---- The player's account ----

    public void UpdateDisplayName(string displayName, Action<NimboUpdateDisplayNameResult>? result) =>
        FabProfile
            .UpdateUserDisplayName(ProfileID, displayName, AuthData.DisplayNameProfanityCheck)
            .Report(result, (_, r) => r.DisplayName = DisplayName = displayName.Trim(), r => OnDisplayNameUpdated.Raise(r));

    /// <summary>
    /// Refreshes the cached name, avatar URL and registration date along with the result. It leaves
    /// LinkedAccounts alone, which GetAccountLinkedInfo updates from the same backend call.
    /// </summary>
    public void GetAccountInfo(Action<NimboGetAccountInfoResult>? result) =>
        FabProfile
            .GetUserAccountInfo(ProfileID)
            .Report(result, (answer, r) =>
            {
                // With no account in the answer, an empty one is parsed, which resets the cached
                // name and avatar URL to empty strings and the registration date to its default.
                var account = answer.AccountInfo ?? new();
                ParseAccountInfo(account);
                r.PlayFabResult = account;
                // Reads the property that ParseAccountInfo has just set, so the parsing has to
                // come first.
                r.DisplayName = DisplayName;
                r.AvatarUrl = account.TitleInfo?.AvatarUrl ?? "";
                // Raised last, so that listeners get a filled result.
                OnAcountInfoGetted.Raise(r);
            });

    /// <summary>
    /// Leaves the cached profile untouched, even if the ID is the player's own. PlayFabResult stays
    /// null if the answer has no account, whereas GetAccountInfo puts an empty object there.
    /// </summary>
    public void GetProfileAccountInfo(string userID, Action<NimboGetAccountInfoResult>? result) =>
        FabProfile
            .GetUserAccountInfo(userID)
            .Report(result, (answer, r) =>
            {
                r.PlayFabResult = answer.AccountInfo;
                r.DisplayName = answer.AccountInfo?.TitleInfo?.DisplayName ?? "";
            });

    /// <summary>
    /// Replaces LinkedAccounts with a new object and hands that same object to the caller, so a
    /// later NotifyAboutChangingLinkedAccount also shows in a result that was kept.
    /// OnLinkedAccountInfoChanged isn't raised here.
    /// </summary>
    public void GetAccountLinkedInfo(Action<NimboGetAccountLinkedInfoResult>? result) =>
        FabProfile
            .GetUserAccountInfo(ProfileID)
            .Report(result, (answer, r) => r.Info = LinkedAccounts = ParseLinkedInfo(answer.AccountInfo ?? new()));

    /// <summary>
    /// The sign-out belongs to the step that runs afterward, and nobody is told of its own outcome,
    /// because Logout gets no callback.
    /// </summary>
    public void DeleteMasterPlayerAccount(Action<NimboBaseResult>? result) =>
        FabProfile.DeleteMasterPlayerAccount().Report(result, afterward: _ => Auth.Logout(null));

    /// <summary>
    /// The threshold is configured in seconds but sent in milliseconds, so 60 becomes 60000.
    /// OnProfileLoggedIn and OnlineStatusProcessor call this without a callback.
    /// </summary>
    public void UpdateOnlineState(Action<NimboBaseResult>? result) =>
        FabProfile.UpdateProfileOnlineState(ProfileID, OnlineThreshold * 1000).Report(result);

    // ---- Levels ----

    public void AddExpirienceToProfile(int expToAdd, Action<NimboLevelDataResult>? result) =>
        FabProfile.AddPlayerExpirience(ProfileID, expToAdd).Report(result, TakeLevel);

    /// <summary>
    /// Applies an experience gain: caches the level, asks the modules concerned to take up the
    /// rewards, then fills the result and raises the event.
    /// </summary>
    internal void TakeLevel(FunctionAddExpirienceResult level, NimboLevelDataResult r)
    {
        // Cached before the event is raised, so that a listener reading CachedLevelInfo sees the
        // new level.
        CachedLevelInfo = level;
        // The modules are notified only if a new level was reached and it has a reward. The result
        // below gets the reward in either case.
        if (level is { NewLevelReached: true, NewLevelReward: { } reward })
        {
            // Passes on just the currency codes, not the granted amounts. A reward without
            // currencies gives an empty sequence, so the loop is skipped.
            foreach (var code in reward.GrantedCurrencies?.Keys ?? Enumerable.Empty<string>())
                Get<NimboCurrencyModule>().ChangeRequest(code);
            // Items are converted to the inventory's own type and handed over in one request,
            // which is left out if there are none.
            if (reward.GrantedInstances is { Count: > 0 } items)
                Get<NimboInventoryModule>().AddRequest([.. items.Select(PlayfabUtils.ToNimboInventoryItem)]);
        }
        r.LevelInfo = level;
        r.IsNewLevel = level.NewLevelReached;
        r.NewLevelReward = level.NewLevelReward;
        OnPlayerExperienceUpdated.Raise(r);
    }

    public void GetProfileLevelDetail(Action<NimboLevelDataResult>? result) => GetProfileLevelDetail(ProfileID, result);

    /// <summary>
    /// Reads the level without treating it as progress: IsNewLevel and NewLevelReward keep their
    /// defaults, and OnPlayerExperienceUpdated isn't raised.
    /// </summary>
    public void GetProfileLevelDetail(string profileID, Action<NimboLevelDataResult>? result) =>
        FabProfile
            .GetProfileExpirienceDetail(profileID)
            .Report(result, (level, r) =>
            {
                // Compared when the answer arrives, not when the call is made. If the player has
                // signed out meanwhile, ProfileID is empty and the old player's level isn't
                // cached.
                if (profileID == ProfileID)
                    CachedLevelInfo = level;
                r.LevelInfo = level;
            });

    public void GetLevelTable(Action<NimboGetLevelTableResult>? result) =>
        FabProfile.GetLevelTable(ProfileID).Report(result, (table, r) => r.Table = table);

    // ---- Any player's summary ----

    public void GetProfileDetail(NimboGetProfileRequest request, Action<NimboGetProfileResult>? result) =>
        FabProfile.GetProfileDetail(request.ProfileID, request.Constraints).Report(result, FillProfile);

    /// <summary>
    /// The caller knows only the name here, and learns the player's ID from the ProfileID that
    /// FillProfile copies.
    /// </summary>
    public void GetProfileDetailByDisplayName(
        string displayName,
        NimboProfileConstraints constraints,
        Action<NimboGetProfileResult>? result
    ) => FabProfile.GetProfileDetailByDisplayName(displayName, constraints).Report(result, FillProfile);

    /// <summary>
    /// Passes on the dictionary of summaries as it came, without FillProfile, so the caller reads
    /// ProfileEntity objects directly.
    /// </summary>
    public void GetProfilesDetails(NimboGetProfilesRequest request, Action<NimboGetProfilesResult>? result) =>
        FabProfile.GetProfilesDetails(request.ProfilesIDs, request.Constraints).Report(result, (answer, r) => r.Profiles = answer.Profiles);

    /// <summary>
    /// Shared by the lookups by ID and by name. Objects such as Avatar and Statistics are copied by
    /// reference, and stay null if they weren't loaded. A field added to ProfileEntity reaches
    /// callers only if it's also added to the result and copied here.
    /// </summary>
    static void FillProfile(ProfileEntity profile, NimboGetProfileResult result)
    {
        result.ProfileID = profile.ProfileID;
        result.DisplayName = profile.DisplayName;
        result.Avatar = profile.Avatar;
        result.ClanID = profile.ClanID;
        result.Level = profile.Level;
        result.Statistics = profile.Statistics;
        result.ProfileData = profile.ProfileData;
        result.OnlineStatus = profile.OnlineStatus;
        result.ClanEntity = profile.ClanEntity;
        result.IsPlayedByGame = profile.IsPlayedByGame;
    }

    // ---- Avatars ----

    public void UpdateAvatarUrl(string url, Action<NimboUpdateAvatarUrlResult>? result) =>
        FabProfile
            .SetAvatarUrl(ProfileID, url)
            .Report(
                result,
                (_, r) =>
                {
                    // Creates Avatar if there is none yet, which the event below relies on when it
                    // passes Avatar on as not null.
                    ParseAvatarUrl(url);
                    r.Url = url;
                },
                _ => OnAvatarUpdated.Raise(Avatar!)
            );

    /// <summary>
    /// Changes the ID in the cached avatar once the backend has answered, and keeps the avatar's
    /// URL.
    /// </summary>
    public void UpdateAvatarID(string avatarID, Action<NimboUpdateAvatarIDResult>? result) =>
        FabProfile
            .UpdateProfileAvatarID(ProfileID, avatarID)
            .Report(
                result,
                (answer, r) =>
                {
                    // Has to run before the event below, which passes on the cached avatar and not
                    // the result.
                    ParseAvatarID(avatarID);
                    r.AvatarID = avatarID;
                    r.UpdatedStates = answer.UpdatedStates;
                },
                _ => OnAvatarUpdated.Raise(Avatar!)
            );

    /// <summary>
    /// Buys the avatar without selecting it: the cached Avatar stays as it is until UpdateAvatarID
    /// is called.
    /// </summary>
    public void PurchaseAvatar(string avatarID, Action<NimboPurchaseAvatarResult>? result) =>
        FabProfile
            .PurchaseAvatar(ProfileID, avatarID)
            .Report(result, (answer, r) =>
            {
                // Only the currency that was paid with needs a change request. An answer without a
                // price sends none.
                if (answer.AvatarPrice is { } price)
                    Get<NimboCurrencyModule>().ChangeRequest(price.CurrencyID);
                r.PurchasedAvatarID = answer.PurchasedAvatarID;
                r.UpdatedStates = answer.UpdatedStates;
                r.AvatarPrice = answer.AvatarPrice;
            });

    /// <summary>
    /// Unlike PurchaseAvatar, involves no price and so no currency request. The cached Avatar
    /// doesn't change either.
    /// </summary>
    public void GrantAvatar(string avatarID, Action<NimboGrantAvatarResult>? result) =>
        FabProfile
            .GrantAvatar(ProfileID, avatarID)
            .Report(result, (answer, r) =>
            {
                r.GrantedAvatarID = answer.GrantedAvatarID;
                r.UpdatedStates = answer.UpdatedStates;
            });

    public void GetProfileAvatarID(Action<NimboGetProfileAvatarIDResult>? result) => GetProfileAvatarID(ProfileID, result);

    /// <summary>
    /// An answer without an ID becomes an empty string. The cached Avatar isn't updated, even for
    /// the player's own ID.
    /// </summary>
    public void GetProfileAvatarID(string profileID, Action<NimboGetProfileAvatarIDResult>? result) =>
        FabProfile.GetProfileAvatarID(profileID).Report(result, (answer, r) => r.AvatarID = answer.Result ?? "");

    public void GetProfileAvatarTable(Action<NimboGetProfileAvatarTableResult>? result) =>
        FabProfile.GetProfileAvatarTable().Report(result, (table, r) => r.Table = table);

    /// <summary>
    /// Needs the ProfileID because the states belong to a player, whereas GetProfileAvatarTable
    /// asks for the table alone.
    /// </summary>
    public void GetProfileAvatarTableWithStates(Action<NimboGetProfileAvatarTableWithStatesResult>? result) =>
        FabProfile.GetProfileAvatarTableWithStates(ProfileID).Report(result, (table, r) => r.TableWithStates = table);

    // ---- Key/value data ----

    public void GetProfileData(string key, Action<NimboGetProfileDataResult>? result) => GetProfileDataByPlayerID(ProfileID, [key], result);

    public void GetProfileData(string[] keys, Action<NimboGetProfileDataResult>? result) =>
        GetProfileDataByPlayerID(ProfileID, keys, result);

    public void GetProfileDataByPlayerID(string playerID, string key, Action<NimboGetProfileDataResult>? result) =>
        GetProfileDataByPlayerID(playerID, [key], result);

    /// <summary>
    /// The other overloads end up here, with a single key wrapped in an array and the player's own
    /// ID filled in where none is given.
    /// </summary>
    public void GetProfileDataByPlayerID(string playerID, string[] keys, Action<NimboGetProfileDataResult>? result) =>
        FabProfile
            .GetProfileData(playerID, keys)
            .Report(result, (answer, r) =>
            {
                // Only the player's own records enter the cache, where they are merged by key. If
                // it holds A and B and the answer has a new B, A stays.
                if (playerID == ProfileID)
                    ParseUserData(answer.Data);
                r.Data = answer.Data;
            });

    /// <summary>
    /// Doesn't write to CachedProfileData. A later GetProfileData for the key brings the saved
    /// value into the cache.
    /// </summary>
    public void SaveProfileData(string key, string value, Action<NimboBaseResult>? result) =>
        FabProfile.SetProfileData(ProfileID, key, value).Report(result);

    /// <summary>
    /// Saves several keys in one call, and leaves the cache alone like the overload for a single
    /// key.
    /// </summary>
    public void SaveProfileData(Dictionary<string, string> dataSet, Action<NimboBaseResult>? result) =>
        FabProfile.SetProfileData(ProfileID, dataSet).Report(result);

    // ---- Bans ----

    public void BanProfile(NimboBanProfileRequest request, Action<NimboBanProfileResult>? result) =>
        FabProfile.BanProfile(request.ProfileIDToBan, request.Reason, request.BanHours).Report(result, (ban, r) => r.BanInfo = ban);

    public void RevokeAllProfileBans(string profileID, Action<NimboBaseResult>? result) =>
        FabProfile.RevokeAllBans(profileID).Report(result);

    /// <summary>
    /// Takes the ID of one ban, not of a player, whereas RevokeAllProfileBans takes the player's
    /// ID.
    /// </summary>
    public void RevokeProfileBan(string banID, Action<NimboBaseResult>? result) => FabProfile.RevokeProfileBan(banID).Report(result);

    public void GetProfileBanList(string profileID, Action<NimboBanListResult>? result) =>
        FabProfile.GetProfileBans(profileID).Report(result, (answer, r) => r.BanList = answer.BanList);
}
