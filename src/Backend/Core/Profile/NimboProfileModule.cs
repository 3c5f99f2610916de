/*
 * Keeps the signed-in player's identity, level, avatar, clan and data, which other code can read
 * but not assign. Init fetches the settings and services and subscribes to the sign-in event. A
 * successful sign-in then fills the state from its payload and, if enabled, starts the online
 * reports. The Parse methods are the common way to write the state, for the sign-in as well as for
 * later answers. OnLogout clears the personal state and stops the reports.
 */
namespace Nimbo;

/// <summary>Stores the signed-in player's profile, and updates it from the backend's responses.</summary>
public sealed partial class NimboProfileModule : NimboModule, IProfile
{
    /// <summary>
    /// These services and settings are assigned in Init and can't be used before it.
    /// </summary>
    IAuth Auth = null!;
    FabProfile FabProfile = null!;
    AuthData AuthData = null!;
    ProfileConfigData ProfileData = null!;
    /// <summary>
    /// Created at sign-in if the online status is enabled, and null again after sign-out.
    /// </summary>
    OnlineStatusProcessor? OnlineProcessor;

    /// <summary>Seconds without a report after which the player appears offline to others.</summary>
    int OnlineThreshold;

    public Signal<NimboUpdateDisplayNameResult> OnDisplayNameUpdated { get; } = new();
    public Signal<AvatarInfo> OnAvatarUpdated { get; } = new();
    /// <summary>
    /// Raised by GetAccountInfo, but not when the sign-in preloads the same data.
    /// </summary>
    public Signal<NimboGetAccountInfoResult> OnAcountInfoGetted { get; } = new();
    /// <summary>
    /// Raised by TakeLevel when experience was added, not when a level is merely read.
    /// </summary>
    public Signal<NimboLevelDataResult> OnPlayerExperienceUpdated { get; } = new();
    public Signal<AccountLinkedInfo> OnLinkedAccountInfoChanged { get; } = new();

    /// <summary>
    /// Empty while nobody is signed in. Answers are compared with it to decide whether they belong
    /// in the cache.
    /// </summary>
    public string ProfileID { get; private set; } = "";
    public string DisplayName { get; private set; } = "";
    public string ClanID { get; private set; } = "";
    public DateTime RegistrationDate { get; private set; }
    public string EntityID { get; private set; } = "";
    public string EntityType { get; private set; } = "";
    /// <summary>
    /// Built anew at each read, so it follows EntityID and EntityType, and a key kept by a caller
    /// doesn't change with them.
    /// </summary>
    public EntityKey EntityKey => new() { Id = EntityID, Type = EntityType };
    public LevelInfo CachedLevelInfo { get; private set; } = new();
    public AccountLinkedInfo LinkedAccounts { get; private set; } = new();
    /// <summary>
    /// Null until the first data arrives, but an empty dictionary after a sign-out.
    /// </summary>
    public Dictionary<string, UserDataRecord>? CachedProfileData { get; private set; }
    public AvatarInfo? Avatar { get; private set; }
    /// <summary>
    /// Derived from ClanID in ParseClanInfo, so the two have to be changed together.
    /// </summary>
    public bool ExistInClan { get; private set; }
    public ClanEntity? ClanEntity { get; private set; }
    public PlayFabAuthenticationContext? AuthenticationContex { get; private set; }

    protected override void Init()
    {
        AuthData = NimboScriptable.Get<AuthData>();
        ProfileData = NimboScriptable.Get<ProfileConfigData>();
        Auth = Get<NimboAuthModule>();
        FabProfile = FabExecuter.Get<FabProfile>();
        OnlineThreshold = ProfileData.ConsiderInactiveAfter;
        // Comes last, when the services and settings that the handler uses are in place.
        Auth.OnLoginEvent.AddListener(OnProfileLoggedIn);
    }

    void OnProfileLoggedIn(NimboLoginResult result)
    {
        // A failed sign-in leaves the present state as it is.
        if (!result.IsSuccess || result.Result is not { } login)
            return;
        var payload = login.InfoResultPayload;

        // Sets the URL even if account info isn't preloaded. If it is, ParseAccountInfo overwrites
        // it below with the URL from the title info.
        ParseAvatarUrl(payload?.PlayerProfile?.AvatarUrl ?? "");
        ProfileID = login.PlayFabId;
        EntityID = login.EntityToken?.Entity?.Id ?? "";
        EntityType = login.EntityToken?.Entity?.Type ?? "";
        AuthenticationContex = login.AuthenticationContext;
        if (AuthData.PreloadAccountInfo && payload?.AccountInfo is { } account)
        {
            ParseAccountInfo(account);
            LinkedAccounts = ParseLinkedInfo(account);
            // The name of a new player is generated after the account info was read, so it's only in the profile.
            if (DisplayName.Length == 0)
                DisplayName = payload.PlayerProfile?.DisplayName ?? "";
        }
        if (AuthData.PreloadUserData)
            ParseUserData(payload?.UserData);

        // Only the online reports follow, so anything else that a sign-in must do belongs above
        // this line.
        if (!ProfileData.EnableOnlineStatus)
            return;
        // A second sign-in without a sign-out would otherwise leave two reporters. It has to
        // precede StartUpdate, because Dispose stops all coroutines of the runner that both share.
        OnlineProcessor?.Dispose();
        OnlineProcessor = new(this, ProfileData, CoroutineRunner);
        OnlineProcessor.StartUpdate();
        // The loop waits a full interval before its first report, so this one shows the player
        // online at once. It needs the ProfileID set above.
        UpdateOnlineState(null);
    }

    /// <summary>Keeps the clan, the registration date and the linked accounts until the next sign-in replaces them.</summary>
    protected override void OnLogout()
    {
        // Replaced by an empty object and not by null, since the property isn't nullable.
        CachedLevelInfo = new();
        CachedProfileData = [];
        ProfileID = DisplayName = EntityID = EntityType = "";
        Avatar = null;
        AuthenticationContex = null;
        // Ends the loop and the subscription to calls, so that no report is sent for an empty
        // ProfileID.
        OnlineProcessor?.Dispose();
        OnlineProcessor = null;
    }

    // ---- Updates from sign-in and the clan module ----

    internal LevelInfo ParseLevelData(LevelInfo? info) => CachedLevelInfo = info ?? new();

    /// <summary>
    /// Creates the avatar on first use, and otherwise changes it in place and keeps its URL.
    /// ParseAvatarUrl does the reverse.
    /// </summary>
    internal void ParseAvatarID(string avatarID) => (Avatar ??= new()).AvatarID = avatarID;

    internal void ParseAvatarUrl(string avatarURL) => (Avatar ??= new()).AvatarURL = avatarURL;

    /// <summary>
    /// A null ID means no clan: ClanID becomes empty and ExistInClan false.
    /// </summary>
    internal void ParseClanInfo(string? clanID, ClanEntity? clanEntity)
    {
        ClanID = clanID ?? "";
        ClanEntity = clanEntity;
        ExistInClan = ClanID.Length > 0;
    }

    /// <summary>
    /// Merges the records by key, replacing those that exist and keeping the others. Null changes
    /// nothing.
    /// </summary>
    internal void ParseUserData(Dictionary<string, UserDataRecord>? data)
    {
        if (data is null)
            return;
        CachedProfileData ??= [];
        foreach (var (key, record) in data)
            CachedProfileData[key] = record;
    }

    /// <summary>
    /// Overwrites all three values, so missing title info clears them and doesn't keep the old
    /// ones.
    /// </summary>
    void ParseAccountInfo(UserAccountInfo account)
    {
        ParseAvatarUrl(account.TitleInfo?.AvatarUrl ?? "");
        DisplayName = account.TitleInfo?.DisplayName ?? "";
        RegistrationDate = account.TitleInfo?.Created ?? default;
    }

    /// <summary>
    /// An account counts as linked if its section is present, whatever that contains. Nothing is
    /// stored here, so the caller has to assign the result.
    /// </summary>
    internal static AccountLinkedInfo ParseLinkedInfo(UserAccountInfo account) =>
        new()
        {
            FacebookLinked = account.FacebookInfo is not null,
            AppleLinked = account.AppleAccountInfo is not null,
            GoogleLinked = account.GoogleInfo is not null,
            SteamLinked = account.SteamInfo is not null,
        };

    /// <summary>
    /// Changes the LinkedAccounts object in place, so whoever holds it sees the change. Other
    /// credential types alter no flag, but the event is still raised.
    /// </summary>
    internal void NotifyAboutChangingLinkedAccount(CredentialType type, bool isLinked)
    {
        switch (type)
        {
            case CredentialType.GOOGLE:
                LinkedAccounts.GoogleLinked = isLinked;
                break;
            case CredentialType.FACEBOOK:
                LinkedAccounts.FacebookLinked = isLinked;
                break;
            case CredentialType.STEAM:
                LinkedAccounts.SteamLinked = isLinked;
                break;
            case CredentialType.APPLE:
                LinkedAccounts.AppleLinked = isLinked;
                break;
        }
        OnLinkedAccountInfoChanged.Raise(LinkedAccounts);
    }
}
