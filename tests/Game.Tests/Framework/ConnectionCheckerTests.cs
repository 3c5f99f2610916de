namespace GameTests.Framework;

public sealed class ConnectionCheckerTests
{
    /// <summary>
    /// The first address never responds. The string has one character for each round: '+' if the second address responds.
    /// </summary>
    sealed class Probe(string rounds) : IConnectivityProbe
    {
        int round;
        public IReadOnlyList<string> Addresses => ["first", "second"];
        public bool HasNetwork => true;

        public Task<bool> Answers(string address, TimeSpan limit) =>
            Task.FromResult(address == "second" && rounds[Math.Min(round++, rounds.Length - 1)] == '+');
    }

    [Theory]
    [InlineData("+", 1f, 0)]
    [InlineData("----+----+", 1f, 0)]
    [InlineData("-----------+", 1f, 1)]
    [InlineData("------+------+", 1f, 2)]
    [InlineData("--+", 2f, 0)]
    [InlineData("---+", 2f, 1)]
    public void Each_connection_loss_is_reported_once(string rounds, float interval, int reports)
    {
        using var play = new FrameworkGame();
        var told = new List<PopupPanel.PopUpEnum>();
        Action<PopupPanel.PopUpEnum> tell = told.Add;
        Events.Common.PopupPanelShowed += tell;
        try
        {
            play.Game.Outside.Connectivity = new Probe(rounds);
            FrameworkGame.Add<GamePlayUIManager>();
            FrameworkGame.Add<ConnectionChecker>(c => c.checkInterval = interval);
            play.Seconds(16f * interval);
            Assert.Equal(Enumerable.Repeat(PopupPanel.PopUpEnum.connectionError, reports), told);
            Assert.Equal(reports, play.Errors.Count);
            play.Errors.Clear();
        }
        finally
        {
            Events.Common.PopupPanelShowed -= tell;
        }
    }

    [Fact]
    public void A_loss_during_a_drive_is_reported_in_the_garage()
    {
        using var play = new FrameworkGame();
        play.Game.Outside.Connectivity = new Probe("-");
        var pages = FrameworkGame.Add<GamePlayUIManager>(p => p.gameStarted = true);
        FrameworkGame.Add<ConnectionChecker>();
        play.Seconds(12f);
        Assert.Empty(play.Errors);
        pages.gameStarted = false;
        play.Seconds(3f);
        Assert.Single(play.Errors);
        play.Errors.Clear();
    }
}
