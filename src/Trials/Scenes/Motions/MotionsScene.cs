using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Everything people can do, one act after the other, with its name. All figures of the row do the same, each a moment later than its
/// neighbor, like a film strip.
/// </summary>
static class MotionsScene
{
    const int Figures = 8;
    const float FigureSpacing = 1.25f;

    public static readonly SceneDefinition Definition = new("motions", Build);

    static void Build()
    {
        TimeOfDay.Morning.Apply(new SceneObject("Sun").AddComponent<Light>());
        var ground = new MeshBuilder("Ground");
        ground.Box(new(0f, -0.05f, 0f), new(40f, 0.1f, 40f));
        ground.Color = new(0.82f, 0.82f, 0.82f);
        for (var i = -20; i < 20; i++)
            ground.Box(new(i * 0.5f, 0.001f, 0f), new(0.012f, 0.004f, 6f));
        new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (ground.Build("Ground").Mesh, new Material("Ground") { Color = Color.Parse("#8E959C") })
        );

        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c => c.Near = 0.05f);
        var stage = new SceneObject("Stage").AddComponent<ActStage>(s => s.Camera = camera);
        for (var i = 0; i < Figures; i++)
            Place(stage, i);
        Readout.Add(() => $"{stage.Act.Name}\nSpace: next, B: back, V: view, C: camera\n{ActMeter.Report}");
    }

    static void Place(ActStage stage, int number)
    {
        var isWoman = number % 4 == 3;
        var letter = isWoman ? "f" : "m";
        var figure = PeopleScene.Place(
            isWoman,
            new((number - (Figures - 1) / 2f) * FigureSpacing, 0f, 0f),
            ActStage.Views[0],
            $"hair_1_{letter}",
            $"dress_0_{letter}",
            $"pant_0_{letter}",
            $"shoe_0_{letter}"
        );
        figure.Transform.SetParent(stage.Transform);
        var hand = figure.AddComponent<LeftHandOnWeapon>();
        var (animator, body) = (figure.GetComponent<Animator>()!, figure.GetComponentInChildren<Body>(includeInactive: true)!);
        var player = figure.AddComponent<ActPlayer>(p =>
        {
            p.Choose = () => stage.Act;
            p.Place = number;
            p.Animator = animator;
            p.Body = body;
        });
        figure.AddComponent<ActMeter>(m => (m.Player, m.Hand, m.Body) = (player, hand, body.Skeleton));
    }
}
