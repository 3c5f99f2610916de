namespace ZarnStudios;

public static class TaskExtension
{
    /// <summary>
    /// Completes as soon as the condition holds, checked once per frame; <paramref name="from"/> itself isn't awaited. There is no timeout:
    /// callers that need one should use <see cref="Delay.Until"/>.
    /// </summary>
    public static async Task WhenUntil(this Task from, Func<bool> predicate)
    {
        while (!predicate())
            await Delay.NextFrame();
    }
}
