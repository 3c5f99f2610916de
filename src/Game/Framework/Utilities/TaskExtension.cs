namespace ZarnStudios;

public static class TaskExtension
{
    /// <summary>
    /// Over as soon as the condition holds, looked at once a frame; <paramref name="from"/> itself is not awaited.
    /// Waits for as long as it takes: give callers that need a limit <see cref="Delay.Until"/>.
    /// </summary>
    public static async Task WhenUntil(this Task from, Func<bool> predicate)
    {
        while (!predicate())
            await Delay.NextFrame();
    }
}
