namespace ContentTests;

/// <summary>Online play when no game server can be reached.</summary>
public sealed class OnlineModeTests
{
    [Fact]
    public void Without_a_server_only_the_open_world_is_available()
    {
        using var play = new SignInGame();
        Assert.True(play.Until(() => play.IsGarageReady, 30f), "The garage isn't ready.");
        var network = MatchNetworkManager.Instance!;

        GamePlayManager.Instance!.GameModeSelect(GamePlayManager.GameModeEnum.custom);
        Events.UILobby.CustomPanelShowed.Call();
        play.Seconds(7f);
        Assert.False(network.IsServerActive || network.IsClientConnected);
        Assert.True(play.IsGarageReady);

        OnlineGameSpawner.Instance!.OnlineMode();
        Assert.True(
            play.Until(() => network.IsServerActive && EnvironmentManager.Instance!.gameStarted, 2f),
            "The open world doesn't open."
        );
        Assert.NotNull(network.Server.Connections.Single().Player);
    }

    [Fact]
    public void Going_back_cancels_a_room_that_is_still_waiting_for_the_server()
    {
        using var play = new SignInGame();
        Assert.True(play.Until(() => play.IsGarageReady, 30f), "The garage isn't ready.");
        (MatchNetworkManager.Instance!.Address, MatchNetworkManager.Instance.Dial) = ("unreachable", static _ => null);
        foreach (var button in (string[])["RACE", "CUSTOM", "NEXT", "CREATE ROOM", "Open room", "Bar/Return/Back"])
        {
            play.Click(button);
            play.Seconds(0.5f);
        }
        Assert.True(play.CanClick("JOIN ROOM"));
        Assert.False(play.Until(() => play.CanClick("OK"), 12f), "An error is shown for a room that the player no longer wants.");
    }

    [Fact]
    public void A_player_reads_that_a_room_closed_just_before_the_click()
    {
        using var play = new SignInGame();
        Assert.True(play.Until(() => play.IsGarageReady, 30f), "The garage isn't ready.");
        var matches = OnlineGameSpawner.Instance!;
        foreach (var button in (string[])["RACE", "CUSTOM", "NEXT", "JOIN ROOM"])
        {
            play.Click(button);
            play.Seconds(0.5f);
        }
        MatchNetworkManager.Instance!.StartHost();
        Assert.True(play.Until(() => matches.isAccepted, 5f), "The server doesn't answer.");
        var room = new MatchInfo { matchId = Guid.NewGuid(), maxPlayers = 4 };
        matches.openMatches[room.matchId] = room;
        matches.SelectMatch(room.matchId);
        play.Click("Enter room");
        Assert.True(play.Until(() => play.CanClick("OK"), 3f), "The player learns nothing.");
    }
}
