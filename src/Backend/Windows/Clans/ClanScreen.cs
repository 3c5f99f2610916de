namespace Nimbo.UI;

public enum ClanScreen
{
    CREATE_CLAN,
    SEARCH_CLAN,
    INVATIONS,
    REQUESTS,
    CLAN_META,
    MEMBERS,
    CHAT,
    INVENTORY,
    TASKS,
}
