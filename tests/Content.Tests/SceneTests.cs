using ZarnContent;

namespace ContentTests;

public class SceneTests
{
    /// <summary>Those that need somebody signed in have tests of their own.</summary>
    public static TheoryData<string> Names => new(AllScenes.List.Select(s => s.Name).Except(["SignIn", "Garage"]));

    [Theory, MemberData(nameof(Names))]
    public void Every_scene_opens_and_runs_without_an_error(string name)
    {
        using var game = new SceneGame(name);
        game.Seconds(0.5f);
        Assert.NotEmpty(game.Game.Scenes.Active.Roots);
    }
}
