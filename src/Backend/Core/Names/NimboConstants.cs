namespace Nimbo;

public static class NimboConstants
{
    public const string UndefinedCategory = "undefined";
    public const int MaxItemsCountForRecipe = 100;
    public const string UnknownName = "Unknown";

    public const string ChatGlobalID = "NimboGlobalChat";
    public const string ChatDefaultRegion = "en";
    public const string ChatDefaultServer = "NimboDefaultServer";

    /// <summary>Number of latest messages that are compared when a chat is polled.</summary>
    public const int ChatCompareCount = 10;

    /// <summary>Time between polls of a chat, in milliseconds.</summary>
    public const float ChatCompareWait = 500f;

    public const int MaxChatHistory = 100;

    public const string TournamentsDataKey = "NimboTournaments";

    public const string EntityPlayerType = "title_player_account";

    /// <summary>In seconds.</summary>
    public const int MatchmakingDefaultWaitTime = 120;

    /// <summary>Time between polls of a ticket, in seconds.</summary>
    public const int MatchmakingRefreshTime = 6;

    public const string MatchmakingLevelEqualityAttribute = "LevelEquality";
    public const string MatchmakingLevelDifferenceAttribute = "LevelDifference";
    public const string MatchmakingValueDifferenceAttribute = "ValueDifference";
    public const string MatchmakingStringEqualityAttribute = "MatchmakingStringEquality";
    public const string LevelEqualityRuleName = "NimboLevelEquality";
    public const string StringEqualityRuleName = "NimboStringEquality";
    public const string LevelDifferenceRuleName = "NimboLevelDifference";
    public const string ValueDifferenceRuleName = "NimboValueDifference";
}
