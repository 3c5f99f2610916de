namespace Nimbo.UI;

/// <summary>Writes a text with the time left to a date, anew each second.</summary>
public sealed class CountdownLabel : Component
{
    [Runtime] Func<Phrase>? write;
    [Runtime] long shownSecond;

    /// <summary>Null empties the label.</summary>
    public void Run(Func<Phrase>? text)
    {
        (write, shownSecond) = (text, -1);
        if (text is null) GetComponent<TextLabel>()!.Text = "";
        else Refresh();
    }

    protected override void OnLateFrame() => Refresh();

    void Refresh()
    {
        var second = Game.Current.Clock.UtcNow.Ticks / TimeSpan.TicksPerSecond;
        if (write is null || second == shownSecond) return;
        shownSecond = second;
        GetComponent<TextLabel>()!.Say(write());
    }
}
