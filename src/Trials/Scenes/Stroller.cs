/*
 * Moves a figure round a circle at the pace of its own walk animation. Each frame, the distance
 * the animator covered becomes an angle and the figure is placed there, so the path follows the
 * animation. The routine started in OnStart loops through standing, one round and sitting, while
 * OnLateFrame measures the feet and keeps the largest slip in a static that all instances share.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>Walks a round, stands and looks at the camera, sits down for a while, and walks on.</summary>
[CallOrder(45)]
sealed class Stroller : Component
{
    const float StandSeconds = 3f, SitSeconds = 4f;
    public const float Radius = 2f;
    /// <summary>Metres a second.</summary>
    public const float WalkingSpeed = 1.4f;

    [Authored] public Animator Animator = null!;
    [Authored] public FootPlanter Feet = null!;
    public Vector3 Centre;
    /// <summary>Degrees on the round where it stands and sits.</summary>
    public float Place;

    [Runtime] float walked;

    protected override void OnStart()
    {
        Game.Current.Figures.Offer("footSlipCm", this, static () => Slip);
        StartRoutine(Live());
    }

    /// <summary>Of everybody.</summary>
    static float Slip;

    System.Collections.IEnumerator Live()
    {
        while (true)
        {
            Animator.SetBool(HumanMotions.Sits, false);
            yield return Wait.Seconds(StandSeconds);
            Animator.SetFloat(MotionNames.MovementZ, WalkingSpeed);
            // Goes on past 360 degrees until the animator has left its Go state, so the last steps
            // still move the figure.
            for (walked = 0f; walked < 360f || Animator.StateOf() == "Go";)
            {
                if (walked > 350f) Animator.SetFloat(MotionNames.MovementZ, 0f);
                // Arc length over radius gives radians: a 0.07 m step on the 2 m round is 0.035
                // rad, or 2 degrees.
                var step = Animator.DeltaPosition.Length() / Radius * (180f / MathF.PI);
                walked += step;
                Stand(Place + walked);
                yield return null;
            }
            yield return Wait.Seconds(StandSeconds);
            Animator.SetFloat(HumanMotions.SeatHeight, 0.45f);
            Animator.SetBool(HumanMotions.Sits, true);
            yield return Wait.Seconds(SitSeconds);
        }
    }

    void Stand(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180f));
        // Adding 90 degrees turns the figure along the tangent, the way it walks.
        Transform.SetPositionAndRotation(Centre + new Vector3(sin, 0f, cos) * Radius, Rotations.FromEuler(0f, degrees + 90f, 0f));
    }

    protected override void OnLateFrame()
    {
        if (Animator.Avatar is not { } body) return;
        Feet.Measure(body);
        Slip = MathF.Max(Slip, Feet.SlipCm);
    }
}
