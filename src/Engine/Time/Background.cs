namespace ZarnEngine;

/// <summary>Work that would hold up the frame: reading files, decoding, long sums. It must not touch the game's objects.</summary>
public static class Background
{
    /// <summary>
    /// Runs it on another thread; whoever awaits it goes on in a later frame. In a stepped game it runs inside this
    /// call and is ready on the next frame, whatever the machine's speed.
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
