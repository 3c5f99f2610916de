using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>
/// What people say, the newest at the bottom. It has a row for each, so that nothing moves under who reads further up; only who is at
/// the end follows what comes.
/// </summary>
public abstract class TalkScroller<T> : PreloadScroller<T>
{
    public const int Rows = 150;

    /// <summary>While somebody reads the oldest message, the list grows up to this.</summary>
    const int MostRows = 400;

    /// <summary>Canvas units: a line that is half cut off still counts as the end.</summary>
    const float EndReach = 40f;

    public override float DeltaToPreload => 0.7f;

    float Hidden => MathF.Max(Scroll.Content!.Size.Y - Scroll.RectOf().Size.Y, 0f);
    bool IsAtEnd => Hidden * Scroll.NormalizedPosition.Y < EndReach;

    /// <summary>Opens at the newest one.</summary>
    public void ShowHistory(SceneObject template, IReadOnlyCollection<T> messages)
    {
        Spawn(template, messages.Skip(messages.Count - PoolCount));
        SetScrollPosition(0f);
    }

    /// <summary>What was said before, above; what is read stays in its place.</summary>
    public void ShowOlder(IReadOnlyCollection<T> messages)
    {
        var before = Scroll.Content!.Size.Y;
        Renew([.. messages, .. List]);
        Game.Current.Interface.Refresh();
        Scroll.Shift(before - Scroll.Content.Size.Y);
    }

    /// <param name="follows">The player wrote it himself: he wants to see it wherever he was.</param>
    public void PushNewMessage(T message, bool follows)
    {
        follows |= IsAtEnd;
        if (
            !follows
            && List.Count >= PoolCount
            && PoolCount < MostRows
            && Hidden * (1f - Scroll.NormalizedPosition.Y) < StepOf(PoolItems[0])
        )
            PoolCount++;
        PushNew(message);
        if (follows)
            SetScrollPosition(0f);
    }

    /// <summary>0 is the end. At once: each frame of a glide would paint the whole interface anew.</summary>
    public void SetScrollPosition(float position)
    {
        Game.Current.Interface.Refresh(); // New rows have their places then.
        Scroll.NormalizedPosition = new(0f, position);
    }
}
