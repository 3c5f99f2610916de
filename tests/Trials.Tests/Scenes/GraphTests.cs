using ZarnCharacter.Graph;

namespace TrialsTests;

public class GraphTests
{
    [Fact]
    public void The_sentry_fights_from_cover_looks_for_who_hides_and_goes_back_to_his_round()
    {
        using var game = new SceneGame("graph");
        var brain = game.Game.Assets.Load<Brain>("Graphs/sentry")!;
        void Until(string node, float seconds) =>
            Assert.True(game.Until(() => brain.GetAction((int)game.Figure("node"))?.Name == node, seconds), $"never came to \"{node}\"");
        void Press(Key key)
        {
            game.Game.Input.Set(key, true);
            game.Frame();
            game.Game.Input.Set(key, false);
        }

        game.Seconds(2f);
        Press(Key.Digit1);
        foreach (var (node, seconds) in ((string, float)[])[("Arm", 12f), ("Take cover", 3f), ("Fire", 8f), ("Duck", 3f)]) Until(node, seconds);
        Press(Key.Digit2);
        Assert.True(game.Until(() => game.Figure("hidden") > 0.5, 10f));
        Press(Key.Digit4);
        foreach (var (node, seconds) in ((string, float)[])[("Look", 1f), ("Search around", 20f), ("Round", 60f)]) Until(node, seconds);
    }
}
