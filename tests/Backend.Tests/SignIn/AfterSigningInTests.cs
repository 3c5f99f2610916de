using Nimbo;

namespace ZarnTests;

public class AfterSigningInTests
{
    /// <summary>
    /// Counts reports of the online status. The event is raised twice for each: before the request and after the response.
    /// </summary>
    static int Reports(BackendGame game, Action play)
    {
        var seen = 0;
        void Count(object request)
        {
            if (request is ExecuteFunctionRequest { FunctionName: "UpdateProfileOnlineState" })
                seen++;
        }
        ServiceClient.Current.Processing += Count;
        play();
        for (var i = 0; i < 3; i++)
            game.Game.Frame(1 / 60f);
        ServiceClient.Current.Processing -= Count;
        return seen / 2;
    }

    [Fact]
    public void The_player_is_reported_online_in_intervals_until_sign_out()
    {
        using var game = new BackendGame();
        game.Provide(new ProfileConfigData { EnableOnlineStatus = true, UpdateInterval = 10 });
        Assert.Equal(1, Reports(game, () => game.SignIn()));
        Assert.Equal(2, Reports(game, () => Wait(25)));
        Assert.True(
            game.Call<ProfileEntity>(
                    "GetProfileDetail",
                    new FunctionGetProfileDetailRequest { Constraints = NimboProfileConstraints.Full() }
                )
                .Body!.IsOnline()
        );
        BackendGame.Auth.Logout(null);
        Assert.Equal(0, Reports(game, () => Wait(25)));

        void Wait(int seconds)
        {
            for (var i = 0; i < seconds * 10; i++)
                game.Game.Frame(0.1f);
        }
    }

    [Fact]
    public void Selected_calls_report_the_player_online_but_reports_do_not()
    {
        using var game = new BackendGame();
        game.Provide(
            new ProfileConfigData
            {
                EnableOnlineStatus = true,
                OnlineUpdateBehavior = OnlineStatusBehavior.WHEN_SPECIFIC_CALLS,
                TriggerMethods = ["GetProfileExperienceData", "UpdateProfileOnlineState"],
            }
        );
        game.SignIn();
        Assert.Equal(2, Reports(game, () => game.Ask<NimboLevelDataResult>(BackendGame.Profile.GetProfileLevelDetail)));
    }

    [Fact]
    public void Title_data_is_loaded_at_sign_in_and_cleared_at_sign_out()
    {
        using var game = new BackendGame();
        game.SignIn();
        var titles = NimboModule.Get<NimboTitleDataModule>();
        Assert.Equal(3, titles.GetFromCacheByKey<RulesData>("Rules")!.Laps);
        Assert.Equal(3, game.Ask<NimboGetTitleDataResult<RulesData>>(r => titles.GetTitleDataByKey("Rules", r)).Data!.Laps);
        Assert.Equal(
            ErrorCode.TITLE_DATA_NOT_FOUND,
            game.Ask<NimboGetTitleDataResult<RulesData>>(r => titles.GetTitleDataByKey("Other", r)).Error!.NimboCode
        );
        Assert.Empty(new TitleDataContainer(new() { ["Somebody else's"] = "17", ["Damaged"] = "BQAAAB+LCAAA" }).GetAll());

        var held = titles.GetAllFromCache();
        BackendGame.Auth.Logout(null);
        Assert.Empty(held);
    }

    public sealed class RulesData : TitleCustomData
    {
        public int Laps;
    }

    [Fact]
    public void Credentials_are_saved_encrypted_and_plain_ones_can_still_be_read()
    {
        using var game = new BackendGame();
        Credential.Save(new PasswordCredential { Mail = "a@b.c", Password = "first-gear" });
        Assert.Equal("first-gear", Credential.Get<PasswordCredential>()!.Password);
        Assert.DoesNotContain("first-gear", File.ReadAllText(Path.Combine(game.Folder, "Credential.json")));

        DeviceStorage.WriteText("Credential.json", """{"Type":3,"Username":"deniz","Password":"old"}""");
        Assert.Equal(
            (CredentialType.PASSWORD, "deniz"),
            (Credential.Get<BaseCredential>()!.Type, Credential.Get<PasswordCredential>()!.Username)
        );
        Assert.DoesNotContain("old", File.ReadAllText(Path.Combine(game.Folder, "Credential.json")));

        DeviceStorage.WriteFile("Credential.json", [1, 2, 3]);
        Assert.Equal("deniz", Credential.Get<PasswordCredential>()!.Username);
        DeviceStorage.WriteFile("Credential.json", [1, 2, 3]);
        DeviceStorage.Delete("Credential.json.copy");
        Assert.Equal("Credential Not Found", game.Ask<NimboLoginResult>(BackendGame.Auth.AutoLogin).Error!.Message);
    }

    [Fact]
    public void Deleting_an_account_deletes_all_of_its_data()
    {
        using var game = new BackendGame();
        var first = game.SignIn().ProfileID;
        Assert.True(game.Ask<NimboBaseResult>(BackendGame.Profile.DeleteMasterPlayerAccount).IsSuccess);
        Assert.False(BackendGame.Auth.IsLoggedIn());
        var next = game.SignIn();
        Assert.True(next.IsNew);
        Assert.NotEqual(first, next.ProfileID);
        Assert.False(game.Ask<NimboGetProfileResult>(r => BackendGame.Profile.GetProfileDetail(new() { ProfileID = first }, r)).IsSuccess);
    }
}
