namespace ZarnEngine;

/// <summary>Plays one layer for one animator: the state that runs, and the one that still fades out.</summary>
[Runtime]
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly AnimatorLayer layer;
    AnimatorState state;
    AnimatorState? before;
    float share, shareBefore;
    /// <summary>Seconds of the change that runs, and how many of them have passed.</summary>
    float change, changed;
    Pose? pose, other;
    float[]? mask;

    public LayerPlayer(Animator animator, AnimatorLayer layer)
    {
        (this.animator, this.layer) = (animator, layer);
        state = layer.States[0];
    }

    public AnimatorState State => state;
    public float Share => share;
    public float Weight => layer.Weight is { } parameter ? Math.Clamp(animator.GetFloat(parameter), 0f, 1f) : 1f;

    /// <summary>Once, before the first frame.</summary>
    public void Begin(float share)
    {
        this.share = share;
        foreach (var marker in state.Markers) marker.OnEntered(animator);
    }

    /// <summary>False when the layer has no such state.</summary>
    public bool Play(string name, float seconds, float from = 0f)
    {
        var next = Array.Find(layer.States, s => s.Name == name);
        if (next is null) return false;
        foreach (var marker in state.Markers) marker.OnLeft(animator);
        (before, shareBefore, change, changed) = (seconds > 0f ? state : null, share, seconds, 0f);
        (state, share) = (next, from);
        foreach (var marker in state.Markers) marker.OnEntered(animator);
        return true;
    }

    public void Advance(float seconds)
    {
        if (before is not null)
        {
            changed += seconds;
            shareBefore = Wrap(before, shareBefore + seconds / MathF.Max(before.Motion.SecondsOf(animator), 0.001f));
            if (changed >= change) before = null;
        }
        // A long frame may hold several rounds, and the way into the next state at the end of one.
        for (var rounds = 0; rounds < 8; rounds++)
        {
            var length = MathF.Max(state.Motion.SecondsOf(animator), 0.001f);
            var ends = share + seconds / length >= 1f;
            if (ends)
            {
                seconds -= (1f - share) * length;
                share = 1f;
            }
            else share += seconds / length;
            foreach (var marker in state.Markers) marker.OnUpdated(animator, share);
            if (TakeWay())
            {
                if (!ends) return;
                continue;
            }
            if (!ends || !state.Loops) return;
            share = 0f;
        }
    }

    bool TakeWay()
    {
        if ((Find(layer.Transitions) ?? Find(state.Transitions)) is not { } way) return false;
        way.UseTriggers(animator);
        return Play(way.To, way.Seconds, way.Into);
    }

    AnimatorTransition? Find(List<AnimatorTransition> ways)
    {
        foreach (var way in ways)
            if (way.To != state.Name && way.IsOpen(animator, share)) return way;
        return null;
    }

    static float Wrap(AnimatorState state, float share) => state.Loops ? share - MathF.Floor(share) : MathF.Min(share, 1f);

    public void ApplyTo(Pose whole, double seconds)
    {
        var weight = Weight;
        if (weight <= 0f) return;
        if (pose?.Shape != whole.Shape) (pose, other, mask) = (new(whole.Shape), new(whole.Shape), layer.MaskOf(whole.Shape));
        pose!.Rest();
        state.Motion.Pose(pose, share, seconds, animator);
        if (before is not null)
        {
            other!.Rest();
            before.Motion.Pose(other, shareBefore, seconds, animator);
            var left = 1f - changed / change;
            pose.Approach(other, left * left * (3f - 2f * left));
        }
        whole.Approach(pose, weight, mask);
    }
}
