using Nimbo;

namespace ZarnServices;

/// <summary>
/// Account of the game server that runs next to the service. It has no name, money, or level, so no list shows it. It may read how players
/// look, so that it can dress them in its matches.
/// </summary>
[ClientCalls]
static class GameServerCalls
{
    public const string Account = "GAMESERVER";

    [WithoutSession, InternalOnly]
    public static LoginResult LoginAsGameServer(PlayerCall call)
    {
        call.Database.Execute($"INSERT OR IGNORE INTO players (id, entity_id, created) VALUES ({Account}, {Account}, {call.Now})");
        call.Database.Execute($"DELETE FROM sessions WHERE player = {Account}");
        return new() { PlayFabId = Account, AuthenticationContext = LoginCalls.OpenSession(call, Account) };
    }
}
