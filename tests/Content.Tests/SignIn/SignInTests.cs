using Nimbo;

namespace ContentTests;

public sealed class SignInTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("sign-in-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_first_start_signs_in_by_itself_the_second_without_a_form_and_after_a_log_out_the_form_waits()
    {
        string player;
        using (var game = new SignInGame(folder))
        {
            game.Seconds(1.9f);
            Assert.True(game.CanClick("PLAY"));
            Assert.True(game.Until(() => game.IsInGarage, 2f));
            player = SignInGame.Profile.ProfileID;
            Assert.Equal(player, game.Game.Preferences.GetString("PlayFabId"));
            var car = Assert.Single(NimboModule.Get<NimboInventoryModule>().InventoryCache.Values);
            Assert.Equal("car16", car.ItemID);
        }
        using (var game = new SignInGame(folder))
        {
            Assert.True(game.Until(() => game.IsInGarage || game.CanClick("PLAY"), 1f));
            Assert.True(game.IsInGarage);
            Assert.Equal(player, SignInGame.Profile.ProfileID);

            Assert.True(game.Until(() => game.IsGarageReady, 8f));
            game.Click("Settings");
            game.Click("Log out");
            game.Seconds(6f);
            Assert.True(game.CanClick("PLAY"));
            Assert.False(Credential.Exist());
            Assert.False(PlayFabClientAPI.IsClientLoggedIn());
        }
    }

    /// <summary>Whatever fails, and whenever: a way on stays, and in the end the garage comes.</summary>
    [Theory]
    [InlineData("LoginWithAndroidDeviceID")]
    [InlineData("GetPostAuthData")]
    [InlineData("GetAccountInfo")]
    [InlineData("GetProfileInventory")]
    [InlineData("GetFabItems")]
    [InlineData("GrantItemsToProfile")]
    [InlineData("SetItemEquipState")]
    public void One_failed_call_never_keeps_the_player_out(string call)
    {
        for (var start = 0; start < 2; start++)
        {
            using var game = new SignInGame(folder);
            ServiceClient.Current.FailNext(call);
            Assert.True(game.Until(() => game.IsInGarage || game.CanClick("OK"), 12f), $"Start {start}: neither the garage nor a message.");
            if (!game.IsInGarage)
            {
                game.Click("OK");
                Assert.True(game.Until(() => game.IsInGarage, 12f), $"Start {start}: OK leads nowhere.");
            }
            List<NimboInventoryItem>? equipped = null;
            NimboModule.Get<NimboInventoryModule>().GetInventory(owned => equipped = owned.EquippedItems);
            Assert.True(game.Until(() => equipped is not null, 3f));
            Assert.Equal("car16", Assert.Single(equipped!).ItemID);
        }
    }

    [Fact]
    public void Who_has_begun_to_write_isn_t_signed_in_by_himself_and_Enter_sends_the_form()
    {
        using var game = new SignInGame(folder);
        game.Seconds(1f);
        SignInGame.Type("Mail", "nobody@example.com");
        game.Seconds(5f);
        Assert.True(game.CanClick("PLAY"));

        SignInGame.Type("Password", "first-gear");
        game.Click("Password");
        game.Game.Input.Set(Key.Enter, true);
        Assert.True(game.Until(() => game.CanClick("OK"), 3f));
        Assert.False(PlayFabClientAPI.IsClientLoggedIn());
    }

    [Theory]
    [InlineData(3)]
    [InlineData(8)]
    [InlineData(12)]
    public void Without_a_credential_the_form_can_be_used_at_any_tutorial_level(int level)
    {
        using var game = new SignInGame(folder, SignInGame.LoggedOutAt(level));
        game.Seconds(6f);
        game.Click("PLAY");
        Assert.True(game.Until(() => game.IsInGarage, 3f));
    }

    [Fact]
    public void A_wrong_password_leads_back_to_the_form_with_nobody_signed_in()
    {
        using var game = new SignInGame(folder, SignInGame.LoggedOutAt(3));
        game.Seconds(1f);
        game.Click("New account");
        game.Seconds(0.5f);
        SignInGame.Type("Name", "Deniz");
        SignInGame.Type("Mail", "deniz@example.com");
        SignInGame.Type("Password", "first-gear");
        SignInGame.Type("Password again", "first-gear");
        game.Click("Register");
        Assert.True(game.Until(() => game.CanClick("OK"), 3f));
        game.Click("OK");
        NimboModule.Get<NimboAuthModule>().Logout(null);

        SignIn("second-gear");
        Assert.True(game.Until(() => game.CanClick("OK"), 3f));
        game.Click("OK");
        game.Seconds(10f);
        Assert.True(game.CanClick("PLAY"));
        Assert.False(PlayFabClientAPI.IsClientLoggedIn());

        SignIn("first-gear");
        Assert.True(game.Until(() => game.IsInGarage, 3f));
        Assert.Equal("Deniz", SignInGame.Profile.DisplayName);
        Assert.Single(NimboModule.Get<NimboInventoryModule>().InventoryCache);

        void SignIn(string password)
        {
            game.Seconds(0.5f);
            SignInGame.Type("Mail", "deniz@example.com");
            SignInGame.Type("Password", password);
            game.Click("Sign in/Sign in");
        }
    }
}
