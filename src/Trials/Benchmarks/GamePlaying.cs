namespace ZarnTrials;

static class GamePlaying
{
    const float MaxWaitSeconds = 60f;

    /// <summary>Runs the game in fixed steps until the named value is 1.</summary>
    public static void PlayUntil(this Game game, string figure)
    {
        for (
            var left = MaxWaitSeconds;
            !(game.NamedValues.TryRead(figure, out var value) && value == 1.0);
            left -= ScriptPlayer.FrameSeconds
        )
        {
            if (left <= 0f)
                throw new ScriptFailure($"{figure} didn't come in time.");
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        }
    }
}
