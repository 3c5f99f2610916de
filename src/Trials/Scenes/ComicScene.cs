namespace ZarnTrials;

/// <summary>The comic page of a mission. The number keys choose the mission, Enter skips the pictures, and Space closes the page.</summary>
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
        protected override void OnStart() => ComicPage.Show(AllMissions.List[0]);

        protected override void OnFrame()
        {
            var input = Game.Current.Input;
            foreach (var (index, mission) in AllMissions.List.Index())
                if (input[Key.Digit1 + index].WentDown)
                    ComicPage.Show(mission);
            if (input[Key.Space].WentDown)
                ComicPage.TurnOver();
        }
    }
}
