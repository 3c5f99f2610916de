namespace Nimbo;

/// <summary>The names of all cloud functions, spelled as on the service.</summary>
public static class AzureFunctions
{
    // Profile
    public const string AddExperienceToPlayer = nameof(AddExperienceToPlayer);
    public const string UpdateProfileDisplayName = nameof(UpdateProfileDisplayName);
    public const string GetProfileExperienceData = nameof(GetProfileExperienceData);
    public const string GetProfileDetail = nameof(GetProfileDetail);
    public const string GetProfileDetailByDisplayName = nameof(GetProfileDetailByDisplayName);
    public const string GetProfilesDetails = nameof(GetProfilesDetails);
    public const string GetProfilesData = nameof(GetProfilesData);
    public const string UpdateProfileOnlineState = nameof(UpdateProfileOnlineState);
    public const string SetProfilesData = nameof(SetProfilesData);
    public const string SetProfilesMultiplyData = nameof(SetProfilesMultiplyData);
    public const string GetProfileLevelTable = nameof(GetProfileLevelTable);
    public const string UpdateProfileImageURL = nameof(UpdateProfileImageURL);
    public const string UpdateProfileAvatarID = nameof(UpdateProfileAvatarID);
    public const string PurchaseProfileAvatar = nameof(PurchaseProfileAvatar);
    public const string GrantProfileAvatar = nameof(GrantProfileAvatar);
    public const string DeleteMasterPlayerAccount = nameof(DeleteMasterPlayerAccount);

    // Currency
    public const string AddProfileVirtualCurrency = nameof(AddProfileVirtualCurrency);
    public const string SubtractProfileVirtualCurrency = nameof(SubtractProfileVirtualCurrency);
    public const string GetProfileVirtualCurrency = nameof(GetProfileVirtualCurrency);
    public const string GetCurrenciesPack = nameof(GetCurrenciesPack);
    public const string GrantCurrencyPack = nameof(GrantCurrencyPack);

    // Matches and tournaments
    public const string FindMatch = nameof(FindMatch);
    public const string CloseRoomVisibility = nameof(CloseRoomVisibility);
    public const string GetTournamentState = nameof(GetTournamentState);
    public const string FindAndJoinTournament = nameof(FindAndJoinTournament);
    public const string LeaveTournament = nameof(LeaveTournament);
    public const string UpdatePlayerTournamentPoint = nameof(UpdatePlayerTournamentPoint);
    public const string AddPlayerTournamentPoint = nameof(AddPlayerTournamentPoint);
    public const string FinishTournament = nameof(FinishTournament);
    public const string GetTournament = nameof(GetTournament);
    public const string GetAllTournament = nameof(GetAllTournament);

    // Battle pass
    public const string GetPlayerBattlePassStates = nameof(GetPlayerBattlePassStates);
    public const string GetBattlePassFullInformation = nameof(GetBattlePassFullInformation);
    public const string AddBattlePassExpirience = nameof(AddBattlePassExpirience);
    public const string GetRewardFromBattlePassInstance = nameof(GetRewardFromBattlePassInstance);
    public const string GrantPremiumAccessToBattlePass = nameof(GrantPremiumAccessToBattlePass);
    public const string ResetPlayerStateForBattlePass = nameof(ResetPlayerStateForBattlePass);

    // Battle pass, server only
    public const string StartBattlePassInstance = nameof(StartBattlePassInstance);
    public const string StopBattlePassInstance = nameof(StopBattlePassInstance);

    // Battle pass tickets and tasks
    public const string PreTicketPurchaseProccess = nameof(PreTicketPurchaseProccess);
    public const string PostTicketPurchaseProccess = nameof(PostTicketPurchaseProccess);
    public const string GrantTicket = nameof(GrantTicket);
    public const string GetBattlePassTasks = nameof(GetBattlePassTasks);
    public const string AddBattlePassTasksPoints = nameof(AddBattlePassTasksPoints);
    public const string PickupBattlePassTaskReward = nameof(PickupBattlePassTaskReward);

    // Bans and avatars
    public const string BanProfile = nameof(BanProfile);
    public const string RevokeBanProfile = nameof(RevokeBanProfile);
    public const string RevokeAllBansProfile = nameof(RevokeAllBansProfile);
    public const string GetProfileBans = nameof(GetProfileBans);
    public const string GetProfileAvatarTable = nameof(GetProfileAvatarTable);
    public const string GetProfileAvatarTableWithStates = nameof(GetProfileAvatarTableWithStates);
    public const string GetProfileAvatarID = nameof(GetProfileAvatarID);

    // Sign-in
    public const string GetPostAuthData = nameof(GetPostAuthData);

    // Real-money purchases
    public const string ValidateIAPPurchase = nameof(ValidateIAPPurchase);
    public const string PostIAPProcess = nameof(PostIAPProcess);

    // Items
    public const string FetchItems = nameof(FetchItems);
    public const string GetItemsCategories = nameof(GetItemsCategories);
    public const string GetFabItems = nameof(GetFabItems);
    public const string GetFabItemByID = nameof(GetFabItemByID);
    public const string PostPurchaseProccess = nameof(PostPurchaseProccess);
    public const string GrantItemsToProfile = nameof(GrantItemsToProfile);

    // Inventory
    public const string ModifyItemUses = nameof(ModifyItemUses);
    public const string ConsumeItemUses = nameof(ConsumeItemUses);
    public const string GetProfileInventory = nameof(GetProfileInventory);
    public const string GetItemByInventoryID = nameof(GetItemByInventoryID);
    public const string GetProfileLootboxes = nameof(GetProfileLootboxes);
    public const string GetLootboxesBadge = nameof(GetLootboxesBadge);
    public const string SetItemEquipState = nameof(SetItemEquipState);
    public const string UpdateInvertoryItemDataByKey = nameof(UpdateInvertoryItemDataByKey);
    public const string RemoveInventoryItemsFromProfile = nameof(RemoveInventoryItemsFromProfile);
    public const string UnlockContainer = nameof(UnlockContainer);
    public const string UnlockLootboxTimerContainer = nameof(UnlockLootboxTimerContainer);

    // Crafting and upgrades
    public const string GetRecipeDependencyState = nameof(GetRecipeDependencyState);
    public const string CraftItemFromRecipe = nameof(CraftItemFromRecipe);
    public const string CraftItemWithoutRecipe = nameof(CraftItemWithoutRecipe);
    public const string GetItemNextUpgradeState = nameof(GetItemNextUpgradeState);
    public const string UpgradeItemWithNextState = nameof(UpgradeItemWithNextState);

    // Stores
    public const string GetAllStores = nameof(GetAllStores);
    public const string GetAllStoreTitles = nameof(GetAllStoreTitles);
    public const string GetStoreByID = nameof(GetStoreByID);
    public const string GetStoreItemByID = nameof(GetStoreItemByID);
    public const string PostStorePurchaseProccess = nameof(PostStorePurchaseProccess);
    public const string PreStorePurchaseProccess = nameof(PreStorePurchaseProccess);
    public const string RevokeStoreItemLimitation = nameof(RevokeStoreItemLimitation);

    // Special offers, server only
    public const string StartSpecialOffer = nameof(StartSpecialOffer);
    public const string StopSpecialOffer = nameof(StopSpecialOffer);

    // Special offers
    public const string GetSpecialOffers = nameof(GetSpecialOffers);
    public const string GrantSpecialOfferToProfile = nameof(GrantSpecialOfferToProfile);

    // Friends
    public const string SendFriendRequest = nameof(SendFriendRequest);
    public const string GetFriendsList = nameof(GetFriendsList);
    public const string GetRequestedFriendsList = nameof(GetRequestedFriendsList);
    public const string AcceptFriendRequest = nameof(AcceptFriendRequest);
    public const string DeclineFriendRequest = nameof(DeclineFriendRequest);
    public const string GetFriendsBadge = nameof(GetFriendsBadge);
    public const string ForceAddFriend = nameof(ForceAddFriend);
    public const string RemoveFriend = nameof(RemoveFriend);
    public const string CheckFriendship = nameof(CheckFriendship);
    public const string GetSharedFriends = nameof(GetSharedFriends);

    // Leaderboards
    public const string GetLeaderboard = nameof(GetLeaderboard);
    public const string GetLeaderboardAroundPlayer = nameof(GetLeaderboardAroundPlayer);
    public const string GetFriendsLeaderboard = nameof(GetFriendsLeaderboard);
    public const string UpdateStatisticPoint = nameof(UpdateStatisticPoint);
    public const string AddStatisticPoint = nameof(AddStatisticPoint);
    public const string ResetPlayerStatistics = nameof(ResetPlayerStatistics);
    public const string GetClansLeaderboard = nameof(GetClansLeaderboard);
    public const string GetLeaderboardAroundClan = nameof(GetLeaderboardAroundClan);
    public const string AddClanStatisticPoint = nameof(AddClanStatisticPoint);
    public const string UpdateClanStatisticPoint = nameof(UpdateClanStatisticPoint);

    // Achievements
    public const string GetProfileAchievements = nameof(GetProfileAchievements);
    public const string AddAchievementPoints = nameof(AddAchievementPoints);
    public const string PickupAchievementReward = nameof(PickupAchievementReward);
    public const string ResetAchievement = nameof(ResetAchievement);
    public const string GetAchievementsBadge = nameof(GetAchievementsBadge);

    // Profile tasks
    public const string GetProfileTasksPool = nameof(GetProfileTasksPool);
    public const string GetTasksForProfile = nameof(GetTasksForProfile);
    public const string AddProfileTaskPoints = nameof(AddProfileTaskPoints);
    public const string AddProfileMuliplyTaskPoints = nameof(AddProfileMuliplyTaskPoints);
    public const string PickupProfileTaskReward = nameof(PickupProfileTaskReward);
    public const string ResetProfileTasks = nameof(ResetProfileTasks);
    public const string GetProfileTasksBadge = nameof(GetProfileTasksBadge);

    // Calendar
    public const string PickupCalendarReward = nameof(PickupCalendarReward);
    public const string ResetCalendar = nameof(ResetCalendar);
    public const string GetCalendar = nameof(GetCalendar);
    public const string GetAllCalendars = nameof(GetAllCalendars);
    public const string GetCalendarBadge = nameof(GetCalendarBadge);
    public const string GrantCalendar = nameof(GrantCalendar);
    public const string PreCalendarPurchaseProccess = nameof(PreCalendarPurchaseProccess);

    // Roulette
    public const string GetRouletteTable = nameof(GetRouletteTable);
    public const string SpinRoulette = nameof(SpinRoulette);

    // Matchmaking
    public const string GetMatchmakingList = nameof(GetMatchmakingList);

    // Matchmaking queues, server only
    public const string UpdateMatchmakingQueue = nameof(UpdateMatchmakingQueue);
    public const string RemoveMatchmakingQueue = nameof(RemoveMatchmakingQueue);

    // Matchmaking
    public const string GetMatchmakingQueue = nameof(GetMatchmakingQueue);
    public const string GetMatch = nameof(GetMatch);

    // Long-running server tasks
    public const string StartDurableTask = nameof(StartDurableTask);
    public const string DurableContextProcess = nameof(DurableContextProcess);
    public const string DurabaleTaskEnd = nameof(DurabaleTaskEnd);

    // Title data
    public const string GetAllTitleData = nameof(GetAllTitleData);
    public const string GetTitleDataByKey = nameof(GetTitleDataByKey);

    // Notifications, server only
    public const string SendNotification = nameof(SendNotification);

    // Notifications
    public const string GetNotifications = nameof(GetNotifications);
    public const string ReadNotification = nameof(ReadNotification);
    public const string GetNotificationBadge = nameof(GetNotificationBadge);
    public const string SendNotificationToProfile = nameof(SendNotificationToProfile);
    public const string ClaimNotificationReward = nameof(ClaimNotificationReward);
    public const string RemoveNotificationReward = nameof(RemoveNotificationReward);

    // Chat moderators
    public const string GetModeratorsList = nameof(GetModeratorsList);
    public const string AddToModeratorList = nameof(AddToModeratorList);
    public const string RemoveFromModeratorList = nameof(RemoveFromModeratorList);

    // Chat
    public const string ClearDialogBadge = nameof(ClearDialogBadge);
    public const string GetMessagesFromChat = nameof(GetMessagesFromChat);
    public const string SendMessageToChat = nameof(SendMessageToChat);
    public const string ModifyChatMessage = nameof(ModifyChatMessage);
    public const string DeleteChatMessage = nameof(DeleteChatMessage);
    public const string BanProfileInChat = nameof(BanProfileInChat);
    public const string GetChatStickersPack = nameof(GetChatStickersPack);
    public const string ClaimItemFormMessage = nameof(ClaimItemFormMessage);
    public const string GetDialogList = nameof(GetDialogList);
    public const string GetDialogDialogBadge = nameof(GetDialogDialogBadge);
    public const string GetChatMembers = nameof(GetChatMembers);

    // Server events, server only
    public const string GetEventQueueContainer = nameof(GetEventQueueContainer);

    // Server events
    public const string GetNimboEventsMethod = nameof(GetNimboEventsMethod);
    public const string GetNimboEventByID = nameof(GetNimboEventByID);
    public const string GetEventBadge = nameof(GetEventBadge);

    // Server events, server only
    public const string StartNimboEventHandle = nameof(StartNimboEventHandle);
    public const string StopNimboEventHandle = nameof(StopNimboEventHandle);
    public const string ExecuteNimboEventHandle = nameof(ExecuteNimboEventHandle);
    public const string RevokeNimboEventHandle = nameof(RevokeNimboEventHandle);
    public const string GetNimboEventsLogList = nameof(GetNimboEventsLogList);

    // Clans
    public const string CreateClan = nameof(CreateClan);
    public const string FindClan = nameof(FindClan);
    public const string GetClanEntity = nameof(GetClanEntity);
    public const string GetClanOfProfile = nameof(GetClanOfProfile);
    public const string InviteToClan = nameof(InviteToClan);
    public const string GetProfileInvations = nameof(GetProfileInvations);
    public const string AcceptClanInvation = nameof(AcceptClanInvation);
    public const string DeclineClanInvation = nameof(DeclineClanInvation);
    public const string JoinToClan = nameof(JoinToClan);
    public const string SendClanJoinRequest = nameof(SendClanJoinRequest);
    public const string AcceptClanJoinRequest = nameof(AcceptClanJoinRequest);
    public const string DeclineClanJoinRequest = nameof(DeclineClanJoinRequest);
    public const string GetClanJoinRequestList = nameof(GetClanJoinRequestList);
    public const string LeaveClan = nameof(LeaveClan);
    public const string GetClanFullInformation = nameof(GetClanFullInformation);
    public const string UpdateClanDisplayName = nameof(UpdateClanDisplayName);
    public const string UpdateClanDescription = nameof(UpdateClanDescription);
    public const string UpdateClanVisibility = nameof(UpdateClanVisibility);
    public const string UpdateClanAvatar = nameof(UpdateClanAvatar);
    public const string UpdateClanCustomData = nameof(UpdateClanCustomData);
    public const string GetClanCustomData = nameof(GetClanCustomData);
    public const string GetClanBadge = nameof(GetClanBadge);
    public const string GetClanMembers = nameof(GetClanMembers);
    public const string KickClanMember = nameof(KickClanMember);
    public const string ChangeClanMemberRole = nameof(ChangeClanMemberRole);
    public const string DisbandClan = nameof(DisbandClan);
    public const string GetClanInventory = nameof(GetClanInventory);
    public const string GrantItemsToClan = nameof(GrantItemsToClan);
    public const string GetClanVirtualCurrency = nameof(GetClanVirtualCurrency);
    public const string AddClanVirtualCurrency = nameof(AddClanVirtualCurrency);
    public const string SubtractClanVirtualCurrency = nameof(SubtractClanVirtualCurrency);
    public const string TransferItemFromProfileToClan = nameof(TransferItemFromProfileToClan);
    public const string TransferItemFromClanToProfile = nameof(TransferItemFromClanToProfile);
    public const string AddExperienceToClan = nameof(AddExperienceToClan);
    public const string GetClanExperience = nameof(GetClanExperience);
    public const string GetTasksForClan = nameof(GetTasksForClan);
    public const string AddClanTaskPoints = nameof(AddClanTaskPoints);
    public const string ResetClanTasks = nameof(ResetClanTasks);

    // Service checks
    public const string CheckHealth = nameof(CheckHealth);
    public const string ExampleTest = nameof(ExampleTest);

    /// <summary>Whether carrying out the call twice has the same effect as once: it only reads data, or stores the latest choice.</summary>
    public static bool IsIdempotent(string name) =>
        name != GetRewardFromBattlePassInstance && IdempotentPrefixes.Any(one => name.StartsWith(one, StringComparison.OrdinalIgnoreCase));

    /// <summary>Whether the player may start the call again before it has ended. Chat messages often follow each other quickly.</summary>
    public static bool AllowsNextPress(string name) => IsIdempotent(name) || name == SendMessageToChat;

    /// <summary>Whether the function only checks that a purchase is allowed.</summary>
    public static bool IsCheck(string name) => name is PreStorePurchaseProccess or PreTicketPurchaseProccess or PreCalendarPurchaseProccess;

    static readonly string[] IdempotentPrefixes = ["Get", "Find", "Fetch", "Check", "Read", "Set", "Update", "Clear"];

    /// <summary>Returns a new list, in the order of declaration.</summary>
    public static List<string> AllMethods => StringConstants.ValuesOf(typeof(AzureFunctions));

    /// <summary>Returns the URL of a function, for tools. The client doesn't use it.</summary>
    public static string GetFunctionFullURL(string host, string function, string key) => $"{host}/api/{function}?code={key}";
}
