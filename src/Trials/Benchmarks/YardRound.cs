using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Walks ten rounds over curbs, stairs, a ramp and a wall and through a door, and reports the worst animation faults on the way.
/// </summary>
static class YardRound
{
    const int Rounds = 10;
    const float ArrivalDistance = 0.35f;
    const float MaxLegSeconds = 12f;
    const string Scene = "foot-round";

    /// <summary>Waypoints, each with the character's pace on the way there, and whether there is something to climb on that way.</summary>
    static readonly (float X, float Z, float Magnitude, bool Climbs)[] Route =
    [
        (-8f, -15.5f, 1f, false),
        (-14f, -15.5f, 1f, false),
        (-16.5f, -11f, 1f, false),
        (-16.5f, -2f, 1f, false),
        (-14f, 3f, 1f, false),
        (-13f, 8f, 1f, false),
        (-13f, 11.4f, 0.5f, false),
        (-13f, 8f, 0.5f, false), // Into the hut and out.
        (0f, 9f, 2f, false),
        (2.6f, 10.2f, 1f, false),
        (10f, 10.4f, 1f, false),
        (12.3f, 10.4f, 1f, false),
        (12f, 2.4f, 1f, false),
        (12f, -3f, 1f, false),
        (7.2f, -2.4f, 1f, false),
        (7.2f, -0.7f, 0.5f, false),
        (7.2f, 2.2f, 1f, true),
        (4.6f, 2.4f, 1f, false),
        (5.3f, -5f, 1f, false),
        (6.5f, -12f, 2f, false),
        (2f, -15.5f, 1f, false),
    ];

    public static IEnumerable<(string Name, JsonNode Value)> Measure(Game game)
    {
        CharacterMotor walker = null!;
        game.Scenes.Register(new SceneDefinition(Scene, () =>
            {
                walker = YardScene.Build();
                walker.SceneObject.AddComponent<FeetWatch>();
                walker.GetComponent<ThirdPersonInput>()!.Enabled = false;
            }));
        game.Input.ReleaseAll();
        game.Scenes.Load(Scene);
        for (var i = 0; i < 60; i++)
            Frame(game);
        var arrived = 0;
        for (var round = 0; round < Rounds; round++)
            if (Array.TrueForAll(Route, leg => Go(game, walker, leg)))
                arrived++;
        yield return ("rounds", arrived);
        foreach (var name in (string[])["footSlipCm", "footGapCm", "boneDegrees", "worstBone", "framesThroughWalls"])
            if (game.NamedValues.TryRead(name, out var value))
                yield return (name, Math.Round(value, 2));
    }

    static bool Go(Game game, CharacterMotor walker, (float X, float Z, float Magnitude, bool Climbs) leg)
    {
        var goal = new Vector3(leg.X, 0f, leg.Z);
        for (var left = MaxLegSeconds; left > 0f; left -= ScriptPlayer.FrameSeconds)
        {
            var offset = (goal - walker.Transform.Position) with { Y = 0f };
            if (offset.Length() < ArrivalDistance)
                return true;
            if (leg.Climbs && walker.FindClimbable(Util.HorizontalAngle(offset)) is { } wall)
                walker.InputClimbOrVault(wall);
            walker.SetBodyTarget(walker.Transform.Position + Vector3.Normalize(offset) * 50f);
            walker.InputMovement(new(Vector3.Normalize(offset), leg.Magnitude));
            Frame(game);
        }
        Log.Warning($"The round stops at {walker.Transform.Position} on its way to {goal}.");
        return false;
    }

    static void Frame(Game game)
    {
        game.Frame(ScriptPlayer.FrameSeconds);
        game.EndFrame();
    }
}
