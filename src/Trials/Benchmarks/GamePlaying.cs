using Nimbo;

namespace ZarnTrials;

static class GamePlaying
{
    const float MaxWaitSeconds = 60f;
    const int MaxItemsPerCall = 100;

    /// <summary>Runs the game in fixed steps for this many seconds.</summary>
    public static void Play(this Game game, float seconds, float frameSeconds = ScriptPlayer.FrameSeconds)
    {
        for (var left = (int)MathF.Round(seconds / frameSeconds); left > 0; left--)
            game.FrameAndPicture(frameSeconds);
    }

    /// <summary>Runs the game in fixed steps until the named value is 1.</summary>
    public static void PlayUntil(this Game game, string figure) =>
        game.PlayUntil(() => game.NamedValues.TryRead(figure, out var value) && value == 1.0, figure);

    static void PlayUntil(this Game game, Func<bool> isReached, string what)
    {
        for (var left = MaxWaitSeconds; !isReached(); left -= ScriptPlayer.FrameSeconds)
        {
            if (left <= 0f)
                throw new ScriptFailure($"{what} wasn't reached in time.");
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        }
    }

    /// <summary>Adds items to the player's inventory, and runs the game until they have arrived.</summary>
    public static void Give(this Game game, IEnumerable<string> items)
    {
        foreach (var some in items.Chunk(MaxItemsPerCall))
        {
            var isGiven = false;
            NimboModule.Get<NimboItemsModule>().GrantItems(some, _ => isGiven = true);
            game.PlayUntil(() => isGiven, "The inventory");
        }
    }
}
