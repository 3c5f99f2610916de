/*
 * Ten dressed figures are placed in the garage hall and set walking, then the same picture is
 * measured with their animators on and off by turns. The local function Measure switches the
 * animators, has PictureSpeed play and time the frames, and keeps the lowest cost of each state in
 * variables of Run. The result gives both costs and their difference, which is the price of the
 * animation.
 */
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Measures what it costs to animate ten visible people, by comparing them walking and frozen.</summary>
static class PeopleBenchmark
{
    const int People = 10;
    const int Rounds = 3;
    const string Scene = "people-benchmark";

    public static readonly Benchmark Definition = new("people", "ten people walking", Run) { NeedsWindow = true };

    static JsonObject Run(Game game)
    {
        // The scene's builder fills this list, so it is read only after the scene has been loaded
        // and has played a frame.
        List<Animator> animators = [];
        game.Scenes.Register(new SceneDefinition(Scene, () =>
            {
                GarageHall.Build();
                TimeOfDay.Indoors.Apply(new SceneObject("Lamp").AddComponent<Light>());
                // The figures stand 0.75 m apart, from x = -3.375 to 3.375, with the odd ones 1.2
                // m further back. Each pair shares its clothing numbers: 4 and 5 both get hair_3
                // and pant_2, ending in m and f.
                for (var i = 0; i < People; i++)
                {
                    var letter = i % 2 == 0 ? "m" : "f";
                    var figure = PeopleScene.Place(
                        i % 2 == 1,
                        new((i - (People - 1) / 2f) * 0.75f, 0f, i % 2 * -1.2f),
                        10f,
                        $"hair_{i / 2 + 1}_{letter}",
                        $"dress_{i / 2 + 1}_{letter}",
                        $"pant_{i / 2}_{letter}",
                        $"shoe_{i / 2}_{letter}"
                    );
                    animators.Add(figure.GetComponent<Animator>()!);
                }
                var camera = new SceneObject("Camera") { Tag = "MainCamera" };
                camera.AddComponent<Camera>(c => c.FieldOfView = 50f);
                camera.Transform.Position = new(0f, 1.4f, 7f);
                camera.Transform.LookAt(new(0f, 1f, 0f));
            }));
        game.Scenes.Load(Scene);
        game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        foreach (var animator in animators)
            animator.SetFloat(MotionNames.MovementZ, Pace.Walk);
        var moving = double.MaxValue;
        var still = double.MaxValue;
        var bytes = long.MaxValue;
        var triangles = 0;
        // Other programs can only add to the time, so the minimum of several rounds is the most accurate.
        for (var round = 0; round < Rounds; round++)
        {
            Measure(isMoving: true);
            Measure(isMoving: false);
        }
        return new()
        {
            ["people"] = People,
            ["triangles"] = triangles,
            ["movingMsPerFrame"] = moving,
            ["stillMsPerFrame"] = still,
            ["extraMsPerFrame"] = Math.Round(moving - still, 1),
            ["bytesPerFrame"] = bytes,
        };

        void Measure(bool isMoving)
        {
            foreach (var animator in animators)
                animator.Enabled = isMoving;
            var speed = PictureSpeed.Measure(game);
            // The cast has to match the number type that PictureSpeed stored, because a JsonNode
            // made from one number type does not convert to another.
            var cost = (double)speed["processorMsPerFrame"]!;
            // Bytes and triangles are reported for walking people only, so a frozen round ends
            // here.
            if (!isMoving)
            {
                still = Math.Min(still, cost);
                return;
            }
            moving = Math.Min(moving, cost);
            bytes = Math.Min(bytes, (long)speed["bytesPerFrame"]!);
            triangles = (int)speed["triangles"]!;
        }
    }
}
