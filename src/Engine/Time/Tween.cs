using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Animates a value over game time. Created by the static methods, configured by the chained ones, and advanced once per frame.
/// </summary>
[Runtime]
public sealed class Tween : IWaitable
{
    readonly Action<float> apply;
    readonly float duration;
    Action? onBegin;
    Action? onUpdate;
    Action? onComplete;
    Func<float, float> easing = Easings.OutQuad;
    float delay;
    float elapsed;
    int loops = 1;
    bool yoyo;
    bool unscaled;
    bool isBegun;
    bool isStopped;
    Tween? predecessor;

    Tween(float duration, Action<float> apply)
    {
        this.duration = MathF.Max(duration, 0f);
        this.apply = apply;
    }

    /// <summary>
    /// Object that the tween belongs to, for <see cref="Stop(object)"/>. When an engine object is destroyed, its tweens end silently.
    /// </summary>
    public object? Target { get; private set; }
    public bool IsDone { get; private set; }

    // ---- Creation ----

    /// <summary>Calls <paramref name="set"/> with eased values from 0 to 1.</summary>
    public static Tween Progress(float duration, Action<float> set) => Started(new Tween(duration, set));

    public static Tween Value(float from, Action<float> set, float to, float duration) =>
        Started(new Tween(duration, t => set(from + (to - from) * t)));

    public static Tween Value(Vector3 from, Action<Vector3> set, Vector3 to, float duration) =>
        Started(new Tween(duration, t => set(from + (to - from) * t)));

    public static Tween Value(Color from, Action<Color> set, Color to, float duration) =>
        Started(new Tween(duration, t => set(Color.Lerp(from, to, t))));

    /// <summary>Starts from the value that <paramref name="get"/> returns when the tween begins.</summary>
    public static Tween Value(Func<float> get, Action<float> set, float to, float duration)
    {
        var from = 0f;
        return Started(new Tween(duration, t => set(from + (to - from) * t))).OnBegin(() => from = get());
    }

    public static Tween Value(Func<Vector3> get, Action<Vector3> set, Vector3 to, float duration)
    {
        var from = Vector3.Zero;
        return Started(new Tween(duration, t => set(from + (to - from) * t))).OnBegin(() => from = get());
    }

    public static Tween Value(Func<Color> get, Action<Color> set, Color to, float duration)
    {
        var from = default(Color);
        return Started(new Tween(duration, t => set(Color.Lerp(from, to, t)))).OnBegin(() => from = get());
    }

    public static Tween Move(Transform target, Vector3 to, float duration) =>
        Value(() => target.Position, v => target.Position = v, to, duration).For(target);

    public static Tween MoveLocal(Transform target, Vector3 to, float duration) =>
        Value(() => target.LocalPosition, v => target.LocalPosition = v, to, duration).For(target);

    public static Tween Scale(Transform target, Vector3 to, float duration) =>
        Value(() => target.LocalScale, v => target.LocalScale = v, to, duration).For(target);

    static Tween Started(Tween tween)
    {
        Game.Current.Tweens.Add(tween);
        return tween;
    }

    // ---- Configuration ----

    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Begins when the other tween has ended. If that one is stopped, this one stops, too.</summary>
    public Tween After(Tween other)
    {
        predecessor = other;
        return this;
    }

    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    public Tween Ease(Func<float, float> curve)
    {
        easing = curve;
        return this;
    }

    /// <summary>−1 repeats forever. With <paramref name="backAndForth"/>, every other round runs backward.</summary>
    public Tween Loop(int times, bool backAndForth = false)
    {
        loops = times;
        yoyo = backAndForth;
        return this;
    }

    /// <summary>Continues while game time stands still.</summary>
    public Tween Unscaled()
    {
        unscaled = true;
        return this;
    }

    public Tween OnBegin(Action call)
    {
        onBegin += call;
        return this;
    }

    public Tween OnUpdate(Action call)
    {
        onUpdate += call;
        return this;
    }

    public Tween OnComplete(Action call)
    {
        onComplete += call;
        return this;
    }

    // ---- Control ----

    /// <summary>Stops the tween. The value stays as it is, and the completion callback isn't called.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        isStopped = true;
    }

    /// <summary>Starts again from the beginning, even if the tween has ended.</summary>
    public void Restart()
    {
        elapsed = 0f;
        isBegun = isStopped = false;
        if (!IsDone)
            return;
        IsDone = false;
        Game.Current.Tweens.Add(this);
    }

    /// <summary>Stops the tweens of a target, and returns how many there were.</summary>
    public static int Stop(object target) => Game.Current.Tweens.Stop(target);

    public static int StopAll() => Game.Current.Tweens.Stop(null);

    public static int PlayingCount => Game.Current.Tweens.Count;

    internal void Advance(float delta, float unscaledDelta)
    {
        if (Target is EngineObject { IsDestroyed: true } || predecessor is { isStopped: true })
        {
            Stop();
            return;
        }
        if (predecessor is { IsDone: false })
            return;
        elapsed += unscaled ? unscaledDelta : delta;
        var time = elapsed - delay;
        if (time < 0f)
            return;
        if (!isBegun)
        {
            isBegun = true;
            onBegin?.Invoke();
        }

        float round;
        if (duration > 0f)
            round = time / duration;
        else
            round = loops < 0 ? 0f : loops;
        var isOver = loops >= 0 && round >= loops;
        var part = isOver ? 1f : round - MathF.Floor(round);
        var isBackward = yoyo && ((int)MathF.Floor(isOver ? loops - 1 : round) & 1) == 1;
        apply(easing(isBackward ? 1f - part : part));
        onUpdate?.Invoke();
        if (!isOver || IsDone)
            return;
        IsDone = true;
        onComplete?.Invoke();
    }
}
