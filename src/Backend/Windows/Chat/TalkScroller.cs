using System.Collections;
using System.Numerics;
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

    /// <summary>Part of the remaining way in a second.</summary>
    public float AutoScrollSpeed = 14f;

    [Runtime] Routine? scrolling;

    public override float DeltaToPreload => 0.7f;

    float Hidden => MathF.Max(Scroll.Content!.Size.Y - Scroll.RectOf().Size.Y, 0f);
    bool IsAtEnd => scrolling is not null || Hidden * Scroll.NormalizedPosition.Y < EndReach;

    public void SetPoolCount(int count) => PoolCount = count;

    /// <summary>Opens at the newest one.</summary>
    public void ShowHistory(SceneObject template, IReadOnlyCollection<T> messages)
    {
        StopScrolling();
        Spawn(template, messages.Skip(messages.Count - PoolCount));
        Game.Current.Interface.Refresh();
        Scroll.NormalizedPosition = default;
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
        if (!follows && List.Count >= PoolCount && PoolCount < MostRows
            && Hidden * (1f - Scroll.NormalizedPosition.Y) < StepOf(PoolItems[0])) PoolCount++;
        PushNew(message);
        if (follows) SetScrollPosition(0f);
    }

    /// <summary>0 is the end.</summary>
    public void SetScrollPosition(float position)
    {
        StopScrolling();
        if (IsActiveAndEnabled) scrolling = StartRoutine(ApplyScrollPosition(position));
    }

    public override void OnBeginDrag(Pointer pointer)
    {
        base.OnBeginDrag(pointer);
        StopScrolling();
    }

    protected override void OnDisabled() => StopScrolling();

    void StopScrolling()
    {
        if (scrolling is { } running) StopRoutine(running);
        scrolling = null;
    }

    IEnumerator ApplyScrollPosition(float target)
    {
        const float nearEnough = 1f;
        yield return null; // The new row has its place then.
        while ((Scroll.NormalizedPosition.Y - target) * Hidden is > nearEnough and var way)
        {
            Scroll.NormalizedPosition -= new Vector2(0f, way * MathF.Min(AutoScrollSpeed * Time.UnscaledDelta, 1f) / Hidden);
            yield return null;
        }
        Scroll.NormalizedPosition = new(0f, target);
        scrolling = null;
    }
}
