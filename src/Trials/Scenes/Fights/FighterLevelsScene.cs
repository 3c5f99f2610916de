using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Police and guards of the three levels side by side, in front of a navy wall and a light one. Key 1 shows them from 10 m, 2 from 30 m, 3
/// and 4 from nearby.
/// </summary>
static class FighterLevelsScene
{
    const float FigureSpacing = 1.25f;

    public static readonly SceneDefinition Definition = new("levels", Build);

    static readonly FighterDesign[][] groups =
    [
        AllFighters.PoliceEasy,
        AllFighters.PoliceMedium,
        AllFighters.PoliceHard,
        AllFighters.GuardsEasy,
        AllFighters.GuardsMedium,
        AllFighters.GuardsHard,
    ];

    static void Build()
    {
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Noon.Apply(sun);
        // The sun shines into the figures' faces.
        sun.Transform.LocalEulerAngles = new(40f, 205f, 0f);
        var builder = new YardBuilder(new SceneObject("Yard").Transform);
        builder.Block("Concrete", new(0f, -1f, 15f), new(30f, 1f, 40f), color: new(0.55f, 0.55f, 0.54f));
        builder.Block("Paint", new(-7.5f, 0f, -1.5f), new(15f, 4f, 0.3f), color: Color.Parse("#1B2A4A"));
        builder.Block("Paint", new(7.5f, 0f, -1.5f), new(15f, 4f, 0.3f), color: new(0.75f, 0.73f, 0.68f));
        for (var i = 0; i < groups.Length * 2; i++)
        {
            var look = groups[i % groups.Length][0].Look;
            PeopleScene.Place(look.IsWoman, new((i - groups.Length + 0.5f) * FigureSpacing, 0f, 0f), 0f, [.. look.Clothes]);
        }
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(static c => c.Near = 0.05f);
        camera.AddComponent<PhotoCamera>(static p =>
            p.Places = [
                (new(0f, 1.7f, 10f), new(0f, 1.1f, 0f), 60f),
                (new(0f, 1.7f, 30f), new(0f, 1.1f, 0f), 60f),
                (new(-3.8f, 1.5f, 6f), new(-3.8f, 1f, 0f), 40f),
                (new(3.8f, 1.5f, 6f), new(3.8f, 1f, 0f), 40f),
            ]
        );
    }
}
