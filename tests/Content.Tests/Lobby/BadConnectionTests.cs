using Microsoft.Data.Sqlite;
using Nimbo;
using Nimbo.UI;
using ZarnServices;

namespace ContentTests;

/// <summary>
/// A player opens all pages while the first attempt of every call gets lost, and presses most buttons again before the response arrives.
/// Nothing may go wrong because of that.
/// </summary>
public sealed class BadConnectionTests
{
    const float LatencySeconds = 2f;
    const float SecondPressSeconds = 0.2f;

    /// <summary>Time for a button to appear. Some pages make several calls first, each of them twice.</summary>
    const float MaxWaitSeconds = 30f;

    /// <summary>
    /// Steps that run after the script and buy one part. On the bad connection, the second press of the button must not buy another one.
    /// </summary>
    static readonly string[] Purchase = ["GO \"Tiles/UPGRADE\"", "GO \"Store of parts\"", "GO \"eng21/Ground/Prices/CR\"", "wait 15"];

    /// <summary>Buttons that a second press switches off again, as it should.</summary>
    static readonly string[] Switches = ["Content/snail"];

    [Fact]
    public void On_a_bad_connection_all_pages_work_and_the_account_ends_as_on_a_good_one()
    {
        var good = Walk(isBad: false);
        var bad = Walk(isBad: true);
        Assert.Empty(bad.Messages.Except(good.Messages));
        Assert.Equal(good.Account, bad.Account);
    }

    /// <summary>
    /// Selecting a locked box hides the OPEN button. When the button appears again, pressing it again must not open the same box twice.
    /// </summary>
    [Fact]
    public void A_box_can_be_opened_only_once_even_if_its_button_was_hidden_meanwhile()
    {
        var folder = Directory.CreateTempSubdirectory("boxes-").FullName;
        using (var game = new SignInGame(folder, static _ => LocalOutside.Provide(Game.Current)))
        {
            Assert.True(game.Until(() => game.IsGarageReady, 120f));
            NimboModule.Get<NimboItemsModule>().GrantItems(["box_bronze", "box_silver"], null);
            Click("Tiles/REWARDS", "Ways/BOXES", "box_bronze");
            ServiceClient.Current.LatencySeconds = LatencySeconds;
            Click("OPEN", "box_silver", "box_bronze", "OPEN");
            for (var frame = 0; frame < 4f * LatencySeconds / TestGame.FrameSeconds; frame++)
            {
                game.Frame();
                Assert.False(SceneObject.FindFirst<SimplePopup>() is { IsActiveAndEnabled: true }, "A message appeared.");
            }
            Assert.True(SceneObject.FindFirst<LootBoxResult>() is { IsActiveAndEnabled: true }, "The contents aren't shown.");

            void Click(params string[] widgets)
            {
                foreach (var widget in widgets)
                {
                    Assert.True(game.Until(() => game.CanClick(widget), 1f), widget);
                    game.Click(widget);
                }
            }
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Follows the script that opens all pages. Returns all messages that appeared, and what the account has gained and lost.
    /// </summary>
    static (HashSet<string> Messages, List<string> Account) Walk(bool isBad)
    {
        var folder = Directory.CreateTempSubdirectory("bad-connection-").FullName;
        HashSet<string> messages = [];
        using (var game = new SignInGame(folder, _ => Prepare(isBad)))
        {
            Assert.True(game.Until(() => game.IsGarageReady, 120f));
            if (isBad)
                ServiceClient.Current.LatencySeconds = LatencySeconds;
            foreach (var line in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "pages.script")).Concat(Purchase))
                Do(game, line.Trim(), isBad, messages);
        }
        var account = ReadAccount(Path.Combine(folder, "backend.db"));
        Directory.Delete(folder, recursive: true);
        return (messages, account);
    }

    static void Prepare(bool isBad)
    {
        LocalOutside.Provide(Game.Current);
        ServiceClient.Current.LosesFirstAttempts = isBad;
    }

    static void Do(SignInGame game, string line, bool isBad, HashSet<string> messages)
    {
        var (word, rest) = line.Split(' ', 2) is [var first, var second] ? (first, second) : (line, "");
        switch (word)
        {
            case "GO":
                Press(rest.Trim('"'), isTwice: isBad && !Switches.Contains(rest.Trim('"')));
                break;
            case "BACK":
                Press("Bar/Return/Back", isTwice: false);
                Wait(0.5f);
                break;
            case "CLOSE":
                Press("Window/Close", isTwice: false);
                Wait(0.5f);
                break;
            case "wait":
                Wait(float.Parse(rest));
                break;
            case "type":
                game.Game.Input.Type(rest);
                game.Frame();
                break;
            case "expect" or "until":
                var parts = rest.Split(' ');
                Assert.True(WaitUntil(() => Read(parts[0]) == parts[2]), $"{line}: {Read(parts[0])}");
                break;
        }

        void Press(string widget, bool isTwice)
        {
            Assert.True(WaitUntil(() => game.CanClick(widget)), WhyNot(widget));
            var pressed = Target(widget);
            game.Click(widget);
            if (!isTwice)
                return;
            Wait(SecondPressSeconds);
            if (game.CanClick(widget) && Target(widget) == pressed)
                game.Click(widget);
        }

        string Read(string name)
        {
            if (name == "scene")
                return game.Game.Scenes.Active.Name;
            return game.Game.NamedValues.TryRead(name, out var value) ? value.ToString() : "";
        }

        string WhyNot(string widget)
        {
            game.Game.Interface.FindClickPoint(widget, out var reason);
            return $"{(isBad ? "Bad" : "Good")} connection: {reason}. Messages: {string.Join(" / ", messages)}";
        }

        SceneObject? Target(string widget) => game.Game.Interface.ObjectAt(game.Game.Interface.FindClickPoint(widget, out _)!.Value);

        void Wait(float seconds)
        {
            for (var i = 0; i < seconds / TestGame.FrameSeconds; i++)
                Step();
        }

        bool WaitUntil(Func<bool> isReached)
        {
            for (var i = 0; i < MaxWaitSeconds / TestGame.FrameSeconds && !isReached(); i++)
                Step();
            return isReached();
        }

        void Step()
        {
            game.Frame();
            // Simulated players need this time to talk in the lobby chat.
            game.Game.Clock.Shift += TimeSpan.FromSeconds(TestGame.FrameSeconds);
            if (SceneObject.FindFirst<SimplePopup>() is { IsActiveAndEnabled: true } popup)
                messages.Add($"{popup.Title.Text}: {popup.Body.Text}");
        }
    }

    /// <summary>Sums up what the player has gained and lost, except for the wheel's random prize.</summary>
    static List<string> ReadAccount(string file)
    {
        using var database = new SqliteConnection($"Data Source={file};Pooling=False");
        database.Open();
        using var sums = new SqliteCommand(
            """
            SELECT reason || ' ' || kind || ' ' || what || ' ' || SUM(change) FROM ledger
            WHERE player IN (SELECT player FROM sessions) AND reason <> 'SpinRoulette'
            GROUP BY reason, kind, what ORDER BY 1
            """,
            database
        );
        using var rows = sums.ExecuteReader();
        List<string> account = [];
        while (rows.Read())
            account.Add(rows.GetString(0));
        return account;
    }
}
