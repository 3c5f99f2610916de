using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// From beside a car's open door into its seat, or out again. It begins facing the car; the parameters say where the seat is from
/// there, and the motion carries the body to it.
/// </summary>
sealed class CarSeatMotion(bool getsOut) : Motion
{
    public const float Seconds = 1.2f;

    static readonly KeyedMotion Door = new(Seconds,
        (0f, Stance.Standing),
        (0.16f, Stance.Standing with { Hips = new(0f, -0.03f, 0.03f), Trunk = new(8f, -10f, 0f), LeftHand = new(0.02f, -0.26f, 0.42f),
            LeftFist = 60f, Head = new(14f, 0f, 0f) }),
        (0.32f, Stance.Standing with { Hips = new(0f, -0.04f, -0.04f), Trunk = new(4f, -26f, 0f), LeftHand = new(0.30f, -0.28f, 0.26f),
            LeftFist = 60f, Head = new(10f, 20f, 0f), RightFoot = new(0f, 0f, 0.04f) }),
        (0.52f, Stance.Standing with { Hips = new(0f, -0.22f, -0.03f), HipsTurn = new(22f, 0f, 0f), Trunk = new(34f, 0f, 0f),
            Head = new(-8f, 0f, 0f), LeftHand = new(0.28f, -0.12f, 0.34f), RightHand = new(0.10f, -0.26f, 0.38f),
            RightFoot = new(0f, 0.22f, 0.30f), Elbows = 0.4f }),
        (1f, Stance.Standing with { Hips = new(0f, -0.45f, -0.20f), HipsTurn = new(0f, 0f, 0f), Trunk = new(30f, 0f, 0f) }));
    static readonly SittingMotion sitting = new();

    [Runtime] Pose? seat;

    public override float SecondsOf(Animator animator) => Seconds;

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        if (getsOut) share = 1f - share;
        Door.Pose(pose, share, seconds, animator);
        var sits = Distance.Ease(share, 0.46f, 0.94f);
        if (sits <= 0f) return;
        if (seat?.Shape != pose.Shape) seat = new(pose.Shape);
        seat!.Rest();
        sitting.Pose(seat, 0f, seconds, animator);
        pose.Approach(seat, sits);
    }

    public override RootStep StepOf(Animator animator, float from, float to)
    {
        var way = new Vector3(animator.GetFloat(HumanMotions.SeatAside), 0f, animator.GetFloat(HumanMotions.SeatAhead));
        var turn = animator.GetFloat(HumanMotions.SeatTurn);
        var (start, end) = (On(from), On(to));
        return new(Vector3.Transform(end.Place - start.Place, Rotations.FromEuler(0f, -start.Turn, 0f)), end.Turn - start.Turn);

        // On the way out it is told from the seat: first a turn to the door, then out.
        RootStep On(float share) => getsOut ? new(way * Distance.Ease(share, 0.10f, 0.66f), turn * Distance.Ease(share, 0f, 0.55f))
            : new(way * Distance.Ease(share, 0.34f, 0.90f), turn * Distance.Ease(share, 0.45f, 1f));
    }
}
