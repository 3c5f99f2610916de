namespace ZarnTrials;

/// <summary>The comic page of a mission, on the keys 1 to 3; Enter skips it, the space bar lets it go.</summary>
static class ComicScene
{
    public static readonly SceneDefinition Definition = new("comic-page", Build);

    static void Build()
    {
        HallScenes.Garage.Build();
        new SceneObject("Pages").AddComponent<Keys>();
    }

    sealed class Keys : Component
    {
        protected override void OnStart() => ComicPage.Show(1);

        protected override void OnFrame()
        {
            var input = Game.Current.Input;
            for (var mission = 1; mission <= 3; mission++)
                if (input[Key.Digit1 + mission - 1].WentDown) ComicPage.Show(mission);
            if (input[Key.Space].WentDown) ComicPage.TurnOver();
        }
    }
}
