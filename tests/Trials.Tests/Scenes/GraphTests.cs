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
        foreach (var (node, seconds) in ((string, float)[])[("Arm", 12f), ("Take cover", 3f), ("Fire", 8f), ("Duck", 3f)])
            Until(node, seconds);
        Press(Key.Digit2);
        Assert.True(game.Until(() => game.Figure("hidden") > 0.5, 10f));
        Press(Key.Digit4);
        foreach (var (node, seconds) in ((string, float)[])[("Look", 1f), ("Search around", 20f), ("Round", 60f)])
            Until(node, seconds);
    }

    [Theory]
    [InlineData("", "", 0.7f)]
    [InlineData("\"Duration\": 0.7", "\"Duration\": 2.5", 2.5f)]
    public void Another_number_in_the_file_changes_what_he_does(string number, string other, float startles)
    {
        using var game = new SceneGame("graph");
        var text = ReadSentry();
        if (number != "")
            Assert.Contains(number, text);
        var brain = BrainFile.Read(number == "" ? text : text.Replace(number, other), "another sentry");
        var mind = SceneObject.FindAll<AIController>().Single();
        mind.Brain = brain;
        bool IsAt(int layer, string node) => brain.GetAction(mind.State.GetCurrentNode(layer))?.Name == node;
        game.Frames(2);
        game.Game.Input.Set(Key.Digit1, true);
        Assert.True(game.Until(() => IsAt(1, "Start"), 15f));
        var since = Time.Now;
        Assert.True(game.Until(() => IsAt(0, "Arm"), 5f));
        Assert.InRange(Time.Now - since, startles - 0.05f, startles + 0.15f);
    }

    static string ReadSentry()
    {
        using var file = new StreamReader(typeof(GraphFiles).Assembly.GetManifestResourceStream("Graphs/sentry.json")!);
        return file.ReadToEnd();
    }
}
