/*
 * Run enters the garage once, then repeats the hard reset and notes the memory after each return
 * to the garage. PlayUntil drives the game between scenes and fails the script if one does not
 * appear in time. A leak shows as numbers that keep rising along the two arrays, or as a manager
 * type that CountManagers finds more often than expected at the end.
 */
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Checks whether hard resets leak memory or objects. Each reset returns from the garage to the first scene and enters the garage again.
/// </summary>
static class ResetsBenchmark
{
    const int Resets = 10;
    const float MaxLoadSeconds = 30f;
    const double Megabyte = 1 << 20;

    public static readonly Benchmark Definition = new("resets", "memory and managers over ten hard resets", Run) { TakesWindow = true };

    static JsonObject Run(Game game)
    {
        var (managed, whole) = (new JsonArray(), new JsonArray());
        game.Scenes.Load(SignInScene.Name);
        PlayUntil(game, GarageScene.Definition.Name);
        for (var i = 0; i < Resets; i++)
        {
            ResetManager.Instance!.Reset();
            // Without this wait, the next one could end at once, because the garage being left may
            // still be the active scene.
            PlayUntil(game, SignInScene.Name);
            PlayUntil(game, GarageScene.Definition.Name);
            // The forced collection removes garbage first, so only objects still in use are
            // counted.
            managed.Add(Math.Round(GC.GetTotalMemory(forceFullCollection: true) / Megabyte, 1));
            whole.Add(Math.Round(Environment.WorkingSet / Megabyte));
        }
        return new()
        {
            ["managedMegabytes"] = managed,
            ["processMegabytes"] = whole,
            ["longLivedObjects"] = game.Scenes.Persistent.Roots.Count,
            ["managers"] = CountManagers(),
        };
    }

    static JsonObject CountManagers()
    {
        var counts = new JsonObject();
        // Inactive objects count too, so a manager that outlives a reset and is then created again
        // shows up as 2.
        foreach (
            var manager in SceneObject
                .FindAll<Component>(includeInactive: true)
                .GroupBy(c => c.GetType().Name)
                .Where(g => g.Key.EndsWith("Manager", StringComparison.Ordinal))
        )
            counts[manager.Key] = manager.Count();
        return counts;
    }

    /// <summary>Plays until the scene is active, then one more second to let it finish starting.</summary>
    static void PlayUntil(Game game, string scene)
    {
        // The limit counts game time in frame steps, not real time, so a slow computer does not
        // use it up sooner.
        for (var left = MaxLoadSeconds; game.Scenes.Active.Name != scene; left -= ScriptPlayer.FrameSeconds)
        {
            if (left <= 0f)
                throw new ScriptFailure($"{scene} was not reached within {MaxLoadSeconds} s");
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        }
        for (var left = 1f; left > 0f; left -= ScriptPlayer.FrameSeconds)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
    }
}
