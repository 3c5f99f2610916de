namespace TrialsTests;

public class PeopleTests
{
    [Fact]
    public void Feet_stay_where_they_stand_through_a_whole_round()
    {
        using var game = new SceneGame("people");
        game.Seconds(22f);
        Assert.True(game.Game.NamedValues.TryRead("footSlipCm", out var slip));
        Assert.InRange(slip, 0.001, 1.0);
    }
}
