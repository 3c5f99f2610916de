namespace Nimbo.UI;

/// <summary>Shows a text that changes with time, such as the time left until a date, and updates it every second.</summary>
public sealed class CountdownLabel : Component
{
    [Runtime]
    Func<Phrase>? getText;

    [Runtime]
    long shownSecond;

    /// <summary>Shows the text and updates it every second. Null clears the label.</summary>
    public void Run(Func<Phrase>? text)
    {
        getText = text;
        shownSecond = -1;
        if (text is null)
            GetComponent<TextLabel>()!.Text = "";
        else
            Refresh();
    }

    /// <summary>
    /// Shows the text until a date, then calls <paramref name="onElapsed"/> once. The call comes after at least one second, so that callers
    /// don't reload in a tight loop if the service's clock is slightly behind and it still returns the same date.
    /// </summary>
    public void CountDownTo(DateTime? end, Func<DateTime, Phrase> text, Action onElapsed)
    {
        var started = Game.Current.Clock.UtcNow;
        Run(
            end is not { } date
                ? null
                : () =>
                {
                    var now = Game.Current.Clock.UtcNow;
                    if (now < date)
                        return text(date);
                    if (now - started < TimeSpan.FromSeconds(1))
                        return Phrase.Empty;
                    getText = null;
                    onElapsed();
                    return Phrase.Empty;
                }
        );
    }

    protected override void OnLateFrame() => Refresh();

    void Refresh()
    {
        var second = Game.Current.Clock.UtcNow.Ticks / TimeSpan.TicksPerSecond;
        if (getText is null || second == shownSecond)
            return;
        shownSecond = second;
        GetComponent<TextLabel>()!.Say(getText());
    }
}
