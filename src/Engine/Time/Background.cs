namespace ZarnEngine;

/// <summary>
/// Runs work that would hold up the frame: reading files, decoding, long calculations. It must not touch the game's objects.
/// </summary>
public static class Background
{
    /// <summary>
    /// Runs the work on another thread; a caller that awaits it continues in a later frame. In a stepped game, the work runs inside this
    /// call and the task completes in the next frame, so the machine's speed doesn't matter.
    /// </summary>
    public static Task<T> Run<T>(Func<T> work)
    {
        var game = Game.Current;
        if (!game.Options.IsStepped)
            return Task.Run(work);
        var source = new TaskCompletionSource<T>();
        try
        {
            var result = work();
            game.Context.RunNextFrame(() => source.SetResult(result));
        }
        catch (Exception e)
        {
            game.Context.RunNextFrame(() => source.SetException(e));
        }
        return source.Task;
    }

    public static Task Run(Action work) =>
        Run(() =>
        {
            work();
            return true;
        });
}
