using System.Diagnostics;
using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Builds the navigation mesh of every place, then finds paths between random points and walks along each of them: there must be no wall,
/// no drop and no low ceiling on the way.
/// </summary>
static class PathsBenchmark
{
    const int Pairs = 10_000;

    /// <summary>Side length of the square around the start in which a short path ends, in meters.</summary>
    const float ShortPathRange = 40f;

    /// <summary>Distance between two checks along a path, in meters.</summary>
    const float Stride = 0.25f;

    const float ChestHeight = 1f;
    const float MaxStepHeight = 0.65f;
    const float HeadHeight = 1.7f;
    const float WalkerRadius = 0.3f;
    const string Scene = "paths-benchmark";

    public static readonly Benchmark Definition = new(
        "paths",
        "navigation mesh of every place, and 10,000 paths on it; option: part of a place's name",
        game => Run(game, "")
    )
    {
        IsRealTime = true,
        RunOn = Run,
    };

    static JsonObject Run(Game game, string asked)
    {
        var all = new JsonObject();
        foreach (var place in AllPlaces.List.Where(place => asked == "" || place.Name.Contains(asked, StringComparison.OrdinalIgnoreCase)))
            all[place.Name] = Measure(game, place);
        return all;
    }

    static JsonObject Measure(Game game, Place place)
    {
        var name = $"{Scene}-{place.Name}";
        game.Scenes.Register(new SceneDefinition(name, () => place.Build(new SceneObject(place.Name).Transform)));
        game.Scenes.Load(name);
        for (var i = 0; i < 3; i++)
            game.Frame(ScriptPlayer.FrameSeconds);

        var before = GC.GetTotalMemory(forceFullCollection: true);
        var clock = Stopwatch.StartNew();
        var ground = new SceneObject("Walkable") { Transform = { Position = place.Area.Center with { Y = 0f } } };
        var surface = ground.AddComponent<NavigationSurface>(s => s.Size = place.Area.Size with { Y = 600f });
        List<double> updates = [];
        while (!surface.IsReady)
        {
            game.Frame(ScriptPlayer.FrameSeconds);
            updates.Add(Navigation.UpdateSeconds * 1000.0);
        }
        var making = clock.Elapsed.TotalSeconds;
        updates.Sort();
        var kept = GC.GetTotalMemory(forceFullCollection: true) - before;

        var patches = Navigation.Patches.ToArray();
        var (path, faults, firstFault) = (new NavigationPath(), 0, "");
        List<double> shortTimes = [];
        List<double> longTimes = [];
        for (var i = 0; i < Pairs; i++)
        {
            var from = RandomPointOn(patches);
            var isShort = i % 2 == 0;
            var to = isShort
                ? from + new Vector3(Game.Random.NextSingle() - 0.5f, 0f, Game.Random.NextSingle() - 0.5f) * ShortPathRange
                : RandomPointOn(patches);
            if (isShort && !Navigation.FindNearest(to, 3f, out to))
                continue;
            var start = Stopwatch.GetTimestamp();
            var isComplete = Navigation.FindPath(from, to, path);
            var took = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
            if (i >= Pairs / 10)
                (isShort && isComplete ? shortTimes : longTimes).Add(took);
            if (FaultOf(path) is not { } fault)
                continue;
            faults++;
            if (firstFault == "")
                firstFault = fault;
        }
        ground.SetActive(false);
        shortTimes.Sort();
        longTimes.Sort();
        return new()
        {
            ["metres"] = $"{place.Area.Size.X:0} x {place.Area.Size.Z:0}",
            ["patches"] = patches.Length,
            ["makingSeconds"] = Math.Round(making, 1),
            ["updateMs"] = Math.Round(updates[updates.Count / 2], 3),
            ["updateMsWorstInHundred"] = Math.Round(updates[updates.Count * 99 / 100], 3),
            ["updateMsWorst"] = Math.Round(updates[^1], 3),
            ["updatesOver1Ms"] = updates.Count(ms => ms > 1.0),
            ["updates"] = updates.Count,
            ["keptMegabytes"] = Math.Round(kept / 1e6, 1),
            ["shortMicroseconds"] = Math.Round(shortTimes[shortTimes.Count / 2], 1),
            ["shortMicrosecondsWorstInHundred"] = Math.Round(shortTimes[shortTimes.Count * 99 / 100], 1),
            ["shortMicrosecondsWorst"] = Math.Round(shortTimes[^1], 1),
            ["longMicroseconds"] = Math.Round(longTimes[longTimes.Count / 2], 1),
            ["longMicrosecondsWorstInHundred"] = Math.Round(longTimes[longTimes.Count * 99 / 100], 1),
            ["longMicrosecondsWorst"] = Math.Round(longTimes[^1], 1),
            ["faults"] = faults,
            ["firstFault"] = firstFault,
        };
    }

    static Vector3 RandomPointOn((Vector3 A, Vector3 B, Vector3 C, Vector3 D)[] patches)
    {
        var (a, _, c, _) = patches[Game.Random.Next(patches.Length)];
        return (a + c) / 2f;
    }

    /// <summary>
    /// Walks along the path in small steps and checks it against the world's colliders. Returns the first fault, or null.
    /// </summary>
    static string? FaultOf(NavigationPath path)
    {
        if (path.Corners.Count == 0)
            return "no corner";
        var at = path.Corners[0];
        for (var i = 1; i < path.Corners.Count; i++)
        {
            var (from, to) = (path.Corners[i - 1], path.Corners[i]);
            var strides = Math.Max((int)MathF.Ceiling(Vector3.Distance(from, to) / Stride), 1);
            for (var k = 1; k <= strides; k++)
            {
                var next = Vector3.Lerp(from, to, k / (float)strides) with { Y = at.Y };
                if (!FindFloor(next, out var floor))
                    return $"a drop at {next}";
                next.Y = floor.Point.Y;
                if (next.Y - at.Y > MaxStepHeight)
                    return $"a step of {next.Y - at.Y:0.00} m at {next}";
                var (chest, step) = (at + Vector3.UnitY * ChestHeight, next - at);
                if (step.LengthSquared() > 1e-6f && Physics.Raycast(chest, step, out var wall, step.Length()))
                    return $"{wall.Collider.Name} in the way at {wall.Point}";
                if (Physics.Raycast(next + Vector3.UnitY * 0.5f, Vector3.UnitY, out var roof, HeadHeight - 0.5f))
                    return $"{roof.Collider.Name} over the head at {next}";
                at = next;
            }
        }
        return null;
    }

    /// <summary>
    /// Finds the floor under a point. A ray can slip between two triangles or two rocks where a foot can't, so a second ray and a sphere
    /// follow.
    /// </summary>
    static bool FindFloor(Vector3 under, out RaycastHit floor)
    {
        var (chest, reach) = (under + Vector3.UnitY * ChestHeight, ChestHeight + MaxStepHeight);
        return Physics.Raycast(chest, -Vector3.UnitY, out floor, reach)
            || Physics.Raycast(chest + new Vector3(0.003f, 0f, 0.002f), -Vector3.UnitY, out floor, reach)
            || Physics.SphereCast(chest, WalkerRadius, -Vector3.UnitY, out floor, reach);
    }
}
