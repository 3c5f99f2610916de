namespace TrialsTests;

public class FightTests
{
    [Fact]
    public void Who_hides_after_a_fight_is_looked_for_in_different_places_and_at_last_given_up()
    {
        using var game = new SceneGame("fight", frameSeconds: 1f / 30f);
        void Press(Key key)
        {
            game.Game.Input.Set(key, true);
            game.Frame();
            game.Game.Input.Set(key, false);
        }

        game.Seconds(5f);
        Assert.Equal(game.Figure("alive"), game.Figure("onRounds"));
        Press(Key.F6);
        Assert.True(game.Until(() => game.Figure("seen") >= 3, 10f));
        game.Seconds(3f);
        Press(Key.F7);
        Assert.True(game.Until(() => game.Figure("searching") >= 3, 30f));
        for (var i = 0; i < 10; i++)
        {
            game.Seconds(1f);
            Assert.Equal(0, game.Figure("samePlaces"));
        }
        Assert.True(game.Until(() => game.Figure("onRounds") == game.Figure("alive"), 90f));
    }
}
