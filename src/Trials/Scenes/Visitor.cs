using System.Collections;
using System.Numerics;

namespace ZarnTrials;

/// <summary>Walks in a circle, stops in front of a stool, sits down for a while, and walks on.</summary>
[CallOrder(2000)] // Measures the feet after they have been placed.
sealed class Visitor : Component
{
    const float StandSeconds = 3f;
    const float SitSeconds = 4f;
    const float SeatHeight = 0.45f;
    const float ArrivalDistance = 0.06f;
    public const float Radius = 2f;

    public Vector3 Center;

    /// <summary>Angle on the circle, in degrees, at which the visitor stands and sits.</summary>
    public float Place;

    /// <summary>Maximum foot slip of all visitors, in cm.</summary>
    static float slip;

    protected override void OnStart()
    {
        slip = 0f;
        Game.Current.NamedValues.Offer("footSlipCm", this, static () => slip);
        StartRoutine(Live(GetComponent<CharacterMotor>()!, GetComponent<Animator>()!));
    }

    IEnumerator Live(CharacterMotor motor, Animator animator)
    {
        while (true)
        {
            animator.SetBool(HumanMotions.Sits, false);
            yield return Wait.Seconds(StandSeconds);
            for (var angle = 20f; angle <= 360f; angle += 20f)
                while (!GoTo(motor, OnRound(Place + angle), angle < 360f ? 0.4f : ArrivalDistance))
                    yield return null;
            motor.SetBodyTarget(OnRound(Place) + 50f * Util.HorizontalVector(Place + 90f));
            yield return Wait.Seconds(StandSeconds);
            animator.SetFloat(HumanMotions.SeatHeight, SeatHeight);
            animator.SetBool(HumanMotions.Sits, true);
            yield return Wait.Seconds(SitSeconds);
        }
    }

    Vector3 OnRound(float angle) => Center + Util.HorizontalVector(angle) * Radius;

    /// <summary>Walks toward the goal for one frame. Returns true once it's close enough.</summary>
    static bool GoTo(CharacterMotor motor, Vector3 goal, float near)
    {
        var offset = (goal - motor.Transform.Position) with { Y = 0f };
        if (offset.Length() < near)
            return true;
        motor.SetBodyTarget(motor.Transform.Position + offset * 50f);
        // Slow down for the last steps.
        motor.InputMovement(new(Vector3.Normalize(offset), 0.5f * Math.Clamp(offset.Length() / 0.3f, 0.65f, 1f)));
        return false;
    }

    protected override void OnLateFrame()
    {
        if (GetComponent<Animator>()?.Avatar is not { } body)
            return;
        var feet = GetComponent<FootPlanter>()!;
        feet.Measure(body);
        slip = MathF.Max(slip, feet.SlipCm);
    }
}
