namespace TrialsTests;

/// <summary>A test scene, played by clicking what it shows.</summary>
sealed class SceneGame : TestGame
{
    public SceneGame(string scene, float frameSeconds = FrameSeconds)
        : base(frameSeconds: frameSeconds)
    {
        AllAssets.Register(Game);
        AllTrials.Register(Game);
        Load(scene);
    }

    public void Load(string scene)
    {
        Game.Scenes.Load(scene);
        Seconds(0.1f);
    }

    public double Figure(string name) =>
        Game.NamedValues.TryRead(name, out var value) ? value : throw new ArgumentException($"Nobody offers {name}.");

    public string Text(string widget) => SceneObject.Find(widget)!.GetComponentInChildren<TextLabel>()!.Text;
}
