using Nimbo;

namespace ZarnTests;

/// <summary>What callers can rely on, whatever the service responds.</summary>
public class ResponseTests
{
    static NimboBadgeResult Ask(BackendGame game, ServiceAnswer answer)
    {
        PlayFabSettings.Transport = new FakeTransport(_ => answer);
        return game.Ask<NimboBadgeResult>(result =>
            BackendCall.ToFunction<FunctionBadgeResult>("GetThingsBadge").Report(result, (body, r) => r.Count = body.Count)
        );
    }

    [Fact]
    public void Every_response_calls_back_once_in_a_later_frame()
    {
        using var game = new BackendGame();
        Assert.Throws<NotSignedInException>(() => Ask(game, FakeTransport.Function(new FunctionBadgeResult())));
        game.Service();
        game.SignIn();

        Assert.Equal(3, Ask(game, FakeTransport.Function(new FunctionBadgeResult { Count = 3 })).Count);
        Assert.Equal(
            2,
            Ask(
                game,
                FakeTransport.FunctionText(Compressor.Compress("""{"Count":2,"Error":{"NimboCode":"CHAT_BAN","Message":""}}"""))
            ).Count
        );

        (ServiceAnswer Answer, PlayFabErrorCode Fab, ErrorCode Code)[] failures =
        [
            (
                FakeTransport.Function(
                    new BaseErrorResult
                    {
                        Error = new() { NimboCode = ErrorCode.CHAT_BAN, Message = "No." },
                    }
                ),
                0,
                ErrorCode.CHAT_BAN
            ),
            (
                new(
                    JsonPlugin.ToJson(
                        new ExecuteFunctionResult
                        {
                            Error = new() { Message = "Broken." },
                            FunctionResult = "x",
                        }
                    )
                ),
                PlayFabErrorCode.CloudScriptAPIRequestError,
                0
            ),
            (FakeTransport.FunctionText(null), PlayFabErrorCode.Unknown, 0),
            (FakeTransport.FunctionText("{}"), PlayFabErrorCode.Unknown, 0),
            (new("no JSON"), PlayFabErrorCode.Unknown, 0),
            (ServiceAnswer.Failed(PlayFabErrorCode.InvalidAuthToken, "Who?"), PlayFabErrorCode.InvalidAuthToken, 0),
        ];
        foreach (var (answer, fab, code) in failures)
        {
            var result = Ask(game, answer);
            Assert.False(result.IsSuccess);
            Assert.Equal((fab, code), (result.Error!.FabCode, result.Error.NimboCode));
            Assert.NotEmpty(result.Error.Message);
        }
    }

    [Fact]
    public void A_response_after_sign_out_fails_and_fills_no_cache()
    {
        using var game = new BackendGame();
        game.SignIn();
        var money = NimboModule.Get<NimboCurrencyModule>();
        NimboGetCurrenciesResult? late = null;
        money.GetProfileCurrencies(result => late = result);
        BackendGame.Auth.Logout(null);
        for (var i = 0; i < 5; i++)
            game.Game.Frame(1 / 60f);
        Assert.False(late!.IsSuccess);
        Assert.Empty(money.CacheCurrencies);
        Assert.Equal("", BackendGame.Profile.ProfileID);
    }

    [Fact]
    public void A_computer_whose_clock_is_wrong_uses_the_time_of_the_service()
    {
        using var game = new BackendGame();
        var right = game.Game.Clock.UtcNow.AddHours(-2);
        var session = new PlayFabAuthenticationContext
        {
            PlayFabId = "ann",
            EntityToken = "token",
            ServerTime = right,
        };
        PlayFabSettings.Transport = new FakeTransport(_ => new(JsonPlugin.ToJson(new LoginResult { AuthenticationContext = session })));
        PlayFabClientAPI.LoginWithEmailAddress(new(), static _ => { }, static _ => { });
        game.Game.Frame(1 / 60f);
        game.Game.Frame(1 / 60f);
        Assert.Equal(right, game.Game.Clock.UtcNow, TimeSpan.FromSeconds(10));
    }

    [Fact]
    public void A_failing_module_does_not_stop_the_sign_out()
    {
        using var game = new BackendGame();
        game.SignIn();
        NimboModule.Get<Stubborn>();
        NimboModule.Get<NimboChatModule>().ProfileChatData = new();
        var hasEnded = false;
        BackendGame.Auth.OnLogoutEvent.AddListener(_ => hasEnded = true);
        BackendGame.Auth.Logout(null);
        Assert.True(hasEnded);
        Assert.False(Credential.Exist());
        Assert.Null(NimboModule.Get<NimboChatModule>().ProfileChatData);
        Assert.Contains("I stay", Assert.Single(game.Errors));
        game.Errors.Clear();
    }

    sealed class Stubborn : NimboModule
    {
        protected override void OnLogout() => throw new InvalidOperationException("I stay");
    }

    [Fact]
    public void Modules_are_created_once_after_their_dependencies()
    {
        using var game = new BackendGame();
        var inventory = NimboModule.Get<NimboInventoryModule>();
        Assert.Equal(
            [
                typeof(NimboAuthModule),
                typeof(NimboProfileModule),
                typeof(NimboInAppPurchaseModule),
                typeof(NimboItemsModule),
                typeof(NimboInventoryModule),
            ],
            NimboModule.Modules.Keys
        );
        Assert.Same(inventory, NimboModule.Get<NimboInventoryModule>());
    }
}
