using Nimbo;

namespace ZarnTests;

public class SigningInTests
{
    [Fact]
    public void A_device_keeps_its_player_across_restarts()
    {
        var folder = Directory.CreateTempSubdirectory("backend").FullName;
        string player;
        using (var game = new BackendGame(folder))
        {
            var login = game.SignIn();
            Assert.True(login.IsSuccess, login.Error?.Message);
            Assert.True(login.IsNew);
            player = login.ProfileID;
            Assert.Matches("^[0-9A-F]{16}$", player);
            Assert.StartsWith("Player", BackendGame.Profile.DisplayName);
        }
        using (var game = new BackendGame(folder))
        {
            var login = game.Ask<NimboLoginResult>(BackendGame.Auth.AutoLogin);
            Assert.Equal((true, false, player), (login.IsSuccess, login.IsNew, login.ProfileID));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Creating_an_account_can_be_repeated_after_a_lost_connection()
    {
        using var game = new BackendGame();
        ServiceClient.Current.FailNext("GetPostAuthData"); // The account already exists by then.
        Assert.Equal([false, true, false], [Register("first-gear"), Register("first-gear"), Register("second-gear")]);

        bool Register(string password) =>
            game.Ask<BaseAuthResult>(done =>
                BackendGame.Auth.RegisterWithMailAndPassword(
                    new()
                    {
                        Mail = "deniz@example.com",
                        Password = password,
                        DisplayName = "Deniz",
                    },
                    done
                )
            ).IsSuccess;
    }
}
