namespace ZarnEngine;

/// <summary>Plays one layer of an animator, and fades from one state to the next.</summary>
[Runtime]
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly AnimatorLayer layer;
    AnimatorState state;
    float cyclePosition;

    /// <summary>Duration of the fade that starts with the next pose, in seconds; 0 for a jump, null for none.</summary>
    float? nextFade;

    float frameSeconds;
    float seenSeconds;

    /// <summary>Root motion per second in the last frame.</summary>
    RootStep pace;

    /// <summary>Root motion per second when the state last changed.</summary>
    RootStep paceBefore;

    /// <summary>Pose that is being calculated.</summary>
    Pose? pose;

    /// <summary>Pose of the last frame.</summary>
    Pose? seen;

    /// <summary>Pose of the frame before the last.</summary>
    Pose? seenBefore;

    PoseFade? fade;
    float[]? mask;
    bool isSeen;

    public LayerPlayer(Animator animator, AnimatorLayer layer)
    {
        this.animator = animator;
        this.layer = layer;
        state = layer.States[0];
    }

    public AnimatorState State => state;
    public float Share => cyclePosition;
    public float Weight => layer.Weight is { } parameter ? Math.Clamp(animator.GetFloat(parameter), 0f, 1f) : 1f;

    /// <summary>True if the last pose was applied instantly, without a fade from the previous one.</summary>
    public bool HasJumped { get; private set; }

    /// <summary>Root motion of the last frame.</summary>
    public RootStep Step { get; private set; }

    /// <summary>Must be called once, before the first frame.</summary>
    public void Begin(float cyclePosition)
    {
        this.cyclePosition = cyclePosition;
        foreach (var marker in state.Markers)
            marker.OnEntered(animator);
    }

    /// <summary>Returns false if the layer has no such state.</summary>
    public bool Play(string name, float seconds, float from = 0f)
    {
        if (layer.Find(name) is not { } next)
            return false;
        foreach (var marker in state.Markers)
            marker.OnLeft(animator);
        state = next;
        cyclePosition = from;
        nextFade = seconds;
        paceBefore = pace;
        foreach (var marker in state.Markers)
            marker.OnEntered(animator);
        return true;
    }

    public void Advance(float seconds)
    {
        frameSeconds = seconds;
        fade?.Pass(seconds);
        Step = default;
        Go(seconds);
        if (seconds <= 0f)
            return;
        // During a fade, the body's speed changes gradually, too.
        float left;
        if (nextFade is { } length)
            left = length > 0f ? 1f : 0f;
        else
            left = fade?.Left ?? 0f;
        if (left > 0f)
            Step = RootStep.Between(Step, paceBefore * seconds, left);
        pace = Step * (1f / seconds);
    }

    void Go(float seconds)
    {
        // A long frame may contain several cycles, and a transition at the end of one.
        for (var rounds = 0; rounds < 8; rounds++)
        {
            var length = MathF.Max(state.Motion.SecondsOf(animator), 0.001f);
            var (from, ends) = (cyclePosition, cyclePosition + seconds / length >= 1f);
            if (ends)
            {
                seconds -= (1f - cyclePosition) * length;
                cyclePosition = 1f;
            }
            else
                cyclePosition += seconds / length;
            if (cyclePosition > from)
                Step += state.Motion.StepOf(animator, from, cyclePosition);
            foreach (var marker in state.Markers)
                marker.OnUpdated(animator, cyclePosition);
            if (TakeTransition())
            {
                if (!ends)
                    return;
                continue;
            }
            if (!ends || !state.Loops)
                return;
            cyclePosition = 0f;
        }
    }

    bool TakeTransition()
    {
        if ((Find(layer.Transitions) ?? Find(state.Transitions)) is not { } transition)
            return false;
        transition.UseTriggers(animator);
        return Play(transition.To, transition.Seconds, transition.Into);
    }

    AnimatorTransition? Find(List<AnimatorTransition> transitions)
    {
        // Only a trigger may restart the current state.
        foreach (var transition in transitions)
            if ((transition.To != state.Name || transition.IsTriggered) && transition.IsOpen(animator, cyclePosition))
                return transition;
        return null;
    }

    public void ApplyTo(Pose whole, double seconds)
    {
        var weight = Weight;
        if (weight <= 0f)
        {
            isSeen = HasJumped = false;
            return;
        }
        if (pose?.Shape != whole.Shape)
        {
            pose = new(whole.Shape);
            seen = new(whole.Shape);
            seenBefore = new(whole.Shape);
            fade = new(whole.Shape);
            mask = layer.MaskOf(whole.Shape);
            isSeen = false;
        }
        pose!.Copy(whole);
        state.Motion.Pose(pose, cyclePosition, seconds, animator);
        HasJumped = !isSeen || nextFade is <= 0f;
        if (HasJumped)
            fade!.End();
        else if (nextFade is { } length)
        {
            fade!.Begin(pose, seen!, seenBefore!, seenSeconds, length);
            fade.Pass(frameSeconds);
        }
        nextFade = null;
        if (fade!.Runs)
            fade.ApplyTo(pose);
        whole.Approach(pose, weight, mask);
        if (!isSeen)
            seen!.Copy(pose);
        (pose, seen, seenBefore) = (seenBefore, pose, seen);
        isSeen = true;
        seenSeconds = frameSeconds;
    }
}
