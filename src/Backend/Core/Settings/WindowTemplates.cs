namespace Nimbo;

/// <summary>Templates for the windows of one feature, and for the rows and cards in them.</summary>
public abstract class WindowTemplates : NimboScriptable
{
    public override string ResourcePath => "Scriptable/" + GetType().Name;
}

public sealed class AchievementsPrefabs : WindowTemplates
{
    public SceneObject AchievementsWindow = null!;
    public SceneObject AchievementsSlot = null!;
}

public sealed class AuthPrefabs : WindowTemplates
{
    public SceneObject LoginForm = null!;
    public SceneObject RegisterForm = null!;
    public SceneObject RecoveryForm = null!;
    public SceneObject Background = null!;
}

public sealed class BattlePassPrefabs : WindowTemplates
{
    public SceneObject BattlePassFrame = null!;
    public SceneObject BattlePassWindow = null!;
    public SceneObject RewardDrawer = null!;
    public SceneObject LevelDrawer = null!;
    public SceneObject TicketSlot = null!;
    public SceneObject TaskSlot = null!;
    public SceneObject BankSlot = null!;
    public SceneObject Prize = null!;
}

public sealed class CalendarPrefabs : WindowTemplates
{
    public SceneObject CalendarWindow = null!;
    public SceneObject CalendarTitle = null!;
    public SceneObject CalendarSlot = null!;
}

public sealed class ChatPrefabs : WindowTemplates
{
    public SceneObject ChatWindow = null!;
    public SceneObject SimpleChatMessage = null!;
    public SceneObject BubbleChatMessage = null!;
    public SceneObject SimpleChatView = null!;
    public SceneObject StickerSlot = null!;
    public SceneObject ItemSlot = null!;
    public SceneObject DialogSlot = null!;
}

public sealed class ClanPrefabs : WindowTemplates
{
    public SceneObject WindowLoader = null!;
    public SceneObject ClanInviteResult = null!;
    public SceneObject ClanRequestedUser = null!;
    public SceneObject ClanMember = null!;
    public SceneObject ClanTask = null!;
    public SceneObject ColorButton = null!;
    public SceneObject ChestSlot = null!;
}

public sealed class CommonPrefabs : WindowTemplates
{
    public SceneObject Canvas = null!;
    public SceneObject SimpleIcon = null!;
    public SceneObject GameContext = null!;
}

public sealed class CraftPrefabs : WindowTemplates
{
    public SceneObject CraftWindow = null!;
    public SceneObject DependencySlot = null!;
    public SceneObject RecipeSlot = null!;
}

public sealed class CurrencyPrefabs : WindowTemplates
{
    public SceneObject CurrencyPanel = null!;
    public SceneObject CurrencyItem = null!;
}

public sealed class EventsPrefabs : WindowTemplates
{
    public SceneObject EventWindow = null!;
    public SceneObject EventSlot = null!;
}

public sealed class FriendsPrefabs : WindowTemplates
{
    public SceneObject FriendsWindow = null!;
    public SceneObject FriendUI = null!;
    public SceneObject SharedFriendUI = null!;
    public SceneObject RequestedFriendUI = null!;
}

public sealed class InventoryPrefabs : WindowTemplates
{
    public SceneObject Inventory = null!;
    public SceneObject InventorySlot = null!;
    public SceneObject ItemInfo = null!;
    public SceneObject CategoryTab = null!;
}

public sealed class LeaderboardPrefabs : WindowTemplates
{
    public SceneObject LeaderboardsWindow = null!;
    public SceneObject LeaderboardUser = null!;
    public SceneObject LeaderboardClan = null!;
}

public sealed class LootboxPrefabs : WindowTemplates
{
    public SceneObject LootBoxes = null!;
    public SceneObject LootBoxSlot = null!;
    public SceneObject LootBoxResult = null!;
}

public sealed class MatchmakingPrefabs : WindowTemplates
{
    public SceneObject MatchmakingWindow = null!;
    public SceneObject MatchmakingQueue = null!;
    public SceneObject WaitOpponentWindow = null!;
    public SceneObject DuelPreview = null!;
    public SceneObject SinglePreview = null!;
    public SceneObject TeamPreview = null!;
    public SceneObject SinglePlayer = null!;
    public SceneObject TeamLayer = null!;
}

public sealed class NotificationPrefabs : WindowTemplates
{
    public SceneObject NotificationWindow = null!;
    public SceneObject NotificationTitle = null!;
}

public sealed class PopupPrefabs : WindowTemplates
{
    public SceneObject SimplePopup = null!;
    public SceneObject YesNoPopup = null!;
    public SceneObject EditTextPopup = null!;
    public SceneObject ChangeRolePopup = null!;
    public SceneObject UserInfoForm = null!;
    public SceneObject ClanInfoForm = null!;
    public SceneObject LoadingPopup = null!;
    public SceneObject FadePopup = null!;
    public SceneObject RewardPopup = null!;
    public SceneObject ItemPopup = null!;
    public SceneObject MessagePopup = null!;
    public SceneObject StickersPopup = null!;
    public SceneObject ItemsPopup = null!;
}

public sealed class ProfilePrefabs : WindowTemplates
{
    public SceneObject ProfileIcon = null!;
    public SceneObject AccountForm = null!;
    public SceneObject AvatarState = null!;
    public SceneObject ProfileWindow = null!;
}

public sealed class ProfileTasksPrefabs : WindowTemplates
{
    public SceneObject ProfileTasksWindow = null!;
    public SceneObject TaskSlot = null!;
}

public sealed class RevealPrefabs : WindowTemplates
{
    public SceneObject RewardReveal = null!;
    public SceneObject Tile = null!;
}

public sealed class RoulettePrefabs : WindowTemplates
{
    public SceneObject RouletteWindow = null!;
    public SceneObject RouletteSlot = null!;
}

public sealed class StorePrefabs : WindowTemplates
{
    public SceneObject StoreWindows = null!;
    public SceneObject StoreTitle = null!;
    public SceneObject StoreItem = null!;
    public SceneObject SpecialOfferFrame = null!;
    public SceneObject SpecialOfferWindow = null!;
}

public sealed class TournamentPrefabs : WindowTemplates;
