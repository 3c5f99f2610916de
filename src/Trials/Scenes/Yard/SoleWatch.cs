using System.Numerics;

namespace ZarnTrials;

/// <summary>Measures how far the soles slide over level ground during each step, whatever the cause.</summary>
[CallOrder(2000)] // after everything has been placed
sealed class SoleWatch : Component
{
    /// <summary>Height above the ground, in meters, below which a sole counts as touching it.</summary>
    const float MaxStandingHeight = 0.005f;

    /// <summary>Minimum time, in seconds, that a foot stays down for its step to count. Shorter touches can't be seen.</summary>
    const float Seen = 0.05f;

    /// <summary>Statistics of the steps during one kind of action. Distances are in cm.</summary>
    public sealed class Slides
    {
        public int Steps;
        public int Far;
        public float Sum;
        public float Worst;
        public float Mean => Steps == 0 ? 0f : Sum / Steps;
    }

    /// <summary>Heel or ball of a foot.</summary>
    struct Point
    {
        public bool IsDown;
        public Vector3 Was;
    }

    struct Foot
    {
        public Point Heel;
        public Point Ball;
        public float Seconds;
        public float Slid;
        public string Action;
    }

    /// <summary>Distance, in cm, above which a step slides visibly.</summary>
    public const float Far = 5f;

    /// <summary>Returns the name of the current action.</summary>
    [Runtime]
    public Func<string> Action = static () => "";

    [Runtime]
    public readonly SortedDictionary<string, Slides> ByAction = [];

    [Runtime]
    readonly Foot[] feet = new Foot[2];

    public float Worst => ByAction.Values.Select(static one => one.Worst).DefaultIfEmpty().Max();

    protected override void OnLateFrame()
    {
        if (GetComponent<Animator>() is not { } animator || !animator.Avatar)
            return;
        var isFree = animator.GetBool(HumanMotions.FeetFree);
        Look(ref feet[0], animator.Avatar, "Left", isFree);
        Look(ref feet[1], animator.Avatar, "Right", isFree);
    }

    void Look(ref Foot foot, Skeleton body, string side, bool isFree)
    {
        var (ankle, toes) = (body.Find(side + "Foot")!, body.Find(side + "Toes")!);
        var positions = body.Shape.Places;
        Touch(ref foot.Heel, ankle.TransformPoint(new(0f, -positions[body.Shape.IndexOf(side + "Foot")].Y, -0.055f)), isFree, out var heel);
        Touch(ref foot.Ball, toes.TransformPoint(new(0f, -positions[body.Shape.IndexOf(side + "Toes")].Y, 0f)), isFree, out var ball);
        if (foot.Heel.IsDown || foot.Ball.IsDown)
        {
            if (foot.Seconds == 0f)
                foot.Action = Action();
            foot.Seconds += Time.Delta;
            // While the heel or the ball stays in place, the foot doesn't slide: it only rolls over that point or turns on it.
            var slid = MathF.Min(heel, ball);
            if (slid < float.PositiveInfinity)
                foot.Slid += 100f * slid;
            return;
        }
        if (foot.Seconds >= Seen)
            Count(foot);
        foot.Seconds = 0f;
        foot.Slid = 0f;
    }

    /// <param name="slid">Distance moved since the last frame, in meters; infinite if the point is up or has just come down.</param>
    void Touch(ref Point point, Vector3 now, bool isFree, out float slid)
    {
        var isDown = !isFree && now.Y - Transform.Position.Y < MaxStandingHeight;
        slid = isDown && point.IsDown ? ((now - point.Was) with { Y = 0f }).Length() : float.PositiveInfinity;
        point.IsDown = isDown;
        point.Was = now;
    }

    void Count(in Foot foot)
    {
        if (!ByAction.TryGetValue(foot.Action, out var slides))
            ByAction[foot.Action] = slides = new();
        slides.Steps++;
        if (foot.Slid > Far)
            slides.Far++;
        slides.Sum += foot.Slid;
        slides.Worst = MathF.Max(slides.Worst, foot.Slid);
    }
}
