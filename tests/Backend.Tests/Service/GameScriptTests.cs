using System.Text.Json;
using Nimbo;

namespace ZarnTests;

public class GameScriptTests
{
    static (string? Answer, string? Error) Run(BackendGame game, string script, params (string Name, object Value)[] arguments)
    {
        (string?, string?)? outcome = null;
        PlayFabClientAPI.ExecuteCloudScript(
            new() { FunctionName = script, FunctionParameter = arguments.ToDictionary(a => a.Name, a => a.Value) },
            result => outcome = (result.FunctionResult?.GetRawText(), null),
            error => outcome = (null, error.ErrorMessage)
        );
        Assert.True(game.Until(() => outcome is not null, 2f));
        return outcome!.Value;
    }

    [Fact]
    public void Scripts_tell_how_another_players_car_looks_and_nothing_else_of_him()
    {
        using var game = new BackendGame();
        game.SignIn();
        var player = BackendGame.Profile.ProfileID;
        game.Call<FunctionGrantItemsResult>("GrantItemsToProfile", new GrantItemsToProfileRequest { ItemsIDs = ["car16"] });
        var isSaved = false;
        PlayFabClientAPI.UpdateUserData(
            new()
            {
                Data =
                {
                    ["cbccar16"] = "bd_clr_3_car16",
                    ["ccar"] = "car16",
                    ["chsecret"] = "mine",
                },
            },
            _ => isSaved = true,
            error => Assert.Fail(error.ErrorMessage)
        );
        Assert.True(game.Until(() => isSaved, 2f));

        Assert.Equal("{\"cbc\":\"bd_clr_3_car16\"}", Run(game, "getAllData", ("playFabId", player), ("carItemID", "car16")).Answer);
        Assert.Equal("{\"color\":\"car16\"}", Run(game, "getCurrentCar", ("playFabId", player)).Answer);
        Assert.Equal("{}", Run(game, "getAllCharData", ("playFabId", player), ("genStr", "f")).Answer);
        Assert.NotNull(Run(game, "getHood", ("playFabId", player), ("carItemID", "secret")).Error);
        Assert.NotNull(Run(game, "getEverything", ("playFabId", player)).Error);
    }

    [Fact]
    public void A_game_server_asks_for_bans_and_censors_messages()
    {
        using var game = new BackendGame();
        game.SignIn();
        var player = BackendGame.Profile.ProfileID;
        Assert.NotNull(Run(game, "getBanned", ("players", new[] { player })).Error);
        game.Execute("INSERT INTO bans (id, player, created, reason) SELECT 'ban', id, 0, 'Rude' FROM players");
        BackendGame.Auth.Logout(null);
        PlayFabClientAPI.LoginAsGameServer(static _ => { }, static error => Assert.Fail(error.ErrorMessage));
        Assert.True(game.Until(PlayFabClientAPI.IsClientLoggedIn, 5f));
        Assert.Equal($"{{\"{player}\":\"Rude\"}}", Run(game, "getBanned", ("players", new[] { player, "stranger" })).Answer);
        Assert.Equal("{\"text\":\"Not hidden\"}", Run(game, "censorMessage", ("text", "Not\u200bhidden ")).Answer);
    }

    [Fact]
    public void The_best_story_time_is_the_shortest()
    {
        using var game = new BackendGame();
        game.SignIn();
        Assert.Equal("{}", Run(game, "GetBestPlayer").Answer);
        foreach (var seconds in new[] { 90, 75, 80 })
            Assert.Null(Run(game, "SubmitTime", ("sttm", seconds)).Error);
        Assert.NotNull(Run(game, "SubmitTime", ("sttm", 0)).Error);
        using var answer = JsonDocument.Parse(Run(game, "GetBestPlayer").Answer!);
        Assert.Equal(75, answer.RootElement.GetProperty("BestTime").GetInt32());
    }
}
