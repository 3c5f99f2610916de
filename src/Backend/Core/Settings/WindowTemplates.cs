namespace Nimbo;

/// <summary>The templates of one feature's windows and of what these are made of.</summary>
public abstract class WindowTemplates : NimboScriptable
{
    public override string ResourcePath => "Scriptable/" + GetType().Name;
}

public sealed class AchievementsPrefabs : WindowTemplates
{
    public SceneObject AchievementsWindow = null!,
        AchievementsSlot = null!;
}

public sealed class AuthPrefabs : WindowTemplates
{
    public SceneObject LoginForm = null!,
        RegisterForm = null!,
        RecoveryForm = null!,
        Background = null!;
}

public sealed class BattlePassPrefabs : WindowTemplates
{
    public SceneObject BattlePassFrame = null!,
        BattlePassWindow = null!,
        RewardDrawer = null!,
        LevelDrawer = null!,
        TicketSlot = null!,
        TaskSlot = null!,
        BankSlot = null!,
        Prize = null!;
}

public sealed class CalendarPrefabs : WindowTemplates
{
    public SceneObject CalendarWindow = null!,
        CalendarTitle = null!,
        CalendarSlot = null!;
}

public sealed class ChatPrefabs : WindowTemplates
{
    public SceneObject ChatWindow = null!,
        SimpleChatMessage = null!,
        BubbleChatMessage = null!,
        SimpleChatView = null!,
        StickerSlot = null!,
        ItemSlot = null!,
        DialogSlot = null!;
}

public sealed class ClanPrefabs : WindowTemplates
{
    public SceneObject WindowLoader = null!,
        ClanInviteResult = null!,
        ClanRequestedUser = null!,
        ClanMember = null!,
        ClanTask = null!,
        ColorButton = null!,
        ChestSlot = null!;
}

public sealed class CommonPrefabs : WindowTemplates
{
    public SceneObject Canvas = null!,
        SimpleIcon = null!,
        GameContext = null!;
}

public sealed class CraftPrefabs : WindowTemplates
{
    public SceneObject CraftWindow = null!,
        DependencySlot = null!,
        RecipeSlot = null!;
}

public sealed class CurrencyPrefabs : WindowTemplates
{
    public SceneObject CurrencyPanel = null!,
        CurrencyItem = null!;
}

public sealed class EventsPrefabs : WindowTemplates
{
    public SceneObject EventWindow = null!,
        EventSlot = null!;
}

public sealed class FriendsPrefabs : WindowTemplates
{
    public SceneObject FriendsWindow = null!,
        FriendUI = null!,
        SharedFriendUI = null!,
        RequestedFriendUI = null!;
}

public sealed class InventoryPrefabs : WindowTemplates
{
    public SceneObject Inventory = null!,
        InventorySlot = null!,
        ItemInfo = null!,
        CategoryTab = null!;
}

public sealed class LeaderboardPrefabs : WindowTemplates
{
    public SceneObject LeaderboardsWindow = null!,
        LeaderboardUser = null!,
        LeaderboardClan = null!;
}

public sealed class LootboxPrefabs : WindowTemplates
{
    public SceneObject LootBoxes = null!,
        LootBoxSlot = null!,
        LootBoxResult = null!;
}

public sealed class MatchmakingPrefabs : WindowTemplates
{
    public SceneObject MatchmakingWindow = null!,
        MatchmakingQueue = null!,
        WaitOpponentWindow = null!,
        DuelPreview = null!,
        SinglePreview = null!,
        TeamPreview = null!,
        SinglePlayer = null!,
        TeamLayer = null!;
}

public sealed class NotificationPrefabs : WindowTemplates
{
    public SceneObject NotificationWindow = null!,
        NotificationTitle = null!;
}

public sealed class PopupPrefabs : WindowTemplates
{
    public SceneObject SimplePopup = null!,
        YesNoPopup = null!,
        EditTextPopup = null!,
        ChangeRolePopup = null!,
        UserInfoForm = null!,
        ClanInfoForm = null!,
        LoadingPopup = null!,
        FadePopup = null!,
        RewardPopup = null!,
        ItemPopup = null!,
        MessagePopup = null!,
        StickersPopup = null!,
        ItemsPopup = null!;
}

public sealed class ProfilePrefabs : WindowTemplates
{
    public SceneObject ProfileIcon = null!,
        AccountForm = null!,
        AvatarState = null!,
        ProfileWindow = null!;
}

public sealed class ProfileTasksPrefabs : WindowTemplates
{
    public SceneObject ProfileTasksWindow = null!,
        TaskSlot = null!;
}

public sealed class RevealPrefabs : WindowTemplates
{
    public SceneObject RewardReveal = null!,
        Tile = null!;
}

public sealed class RoulettePrefabs : WindowTemplates
{
    public SceneObject RouletteWindow = null!,
        RouletteSlot = null!;
}

public sealed class StorePrefabs : WindowTemplates
{
    public SceneObject StoreWindows = null!,
        StoreTitle = null!,
        StoreItem = null!,
        SpecialOfferFrame = null!,
        SpecialOfferWindow = null!;
}

public sealed class TournamentPrefabs : WindowTemplates;
