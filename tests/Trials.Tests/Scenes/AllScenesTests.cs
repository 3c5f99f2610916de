namespace TrialsTests;

public class AllScenesTests
{
    public static TheoryData<string> Names { get; } = new(AllTrials.AllWithGame.Select(s => s.Name));

    [Theory]
    [MemberData(nameof(Names))]
    public void Opens_and_runs_without_an_error(string scene)
    {
        using var game = new SceneGame(scene);
        game.Seconds(1f);
    }
}
