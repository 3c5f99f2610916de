using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Keeps a foot where it has landed until it lifts off again. Feet stand on the actual ground, including curbs, stairs, and slopes. If a
/// standing body drifts or turns away from its feet, they follow with small steps, one after the other.
/// </summary>
[CallOrder(45)] // After the animator, which poses the limbs.
public sealed class FootPlanter : Component, IGoalSetter
{
    /// <summary>Height of the sole, in meters, below which a foot counts as standing.</summary>
    const float Standing = 0.012f;

    /// <summary>Time in which a lifted foot has almost returned to its animated path, in seconds.</summary>
    const float ReleaseSeconds = 0.09f;

    /// <summary>Offset, in meters, beyond which a foot is released, because the body was moved elsewhere.</summary>
    const float MaxOffset = 0.6f;

    /// <summary>Offset from the animated position, in meters, at which a standing foot follows the body.</summary>
    const float FollowOffset = 0.05f;

    /// <summary>Rotation from the animated pose, in degrees, at which a standing foot follows the body.</summary>
    const float FollowAngle = 18f;

    /// <summary>Time that both feet must stand before one of them follows, in seconds.</summary>
    const float FollowDelay = 0.1f;

    /// <summary>Duration of the step with which a foot follows, in seconds.</summary>
    const float StepSeconds = 0.26f;

    const float StepHeight = 0.045f;

    /// <summary>Height that a foot in the air keeps above the ground, in meters.</summary>
    const float Clearance = 0.06f;

    /// <summary>
    /// Maximum offset of a standing foot from its animated position, in meters. Beyond it, the leg would be too short, so the foot follows
    /// at once.
    /// </summary>
    const float MaxStandingOffset = 0.16f;

    /// <summary>Distance beyond the leg's reach, in meters, at which a standing foot is lifted.</summary>
    const float ReachTolerance = 0.01f;

    /// <summary>Distance, in meters, by which a leg may miss a standing foot's position before the foot is lifted.</summary>
    const float MaxMiss = 0.015f;

    /// <summary>Maximum time that a leg may take to reach a standing foot's position, in seconds.</summary>
    const float MaxArrivalSeconds = 0.12f;

    /// <summary>Maximum rotation of a leg at the hip, in degrees.</summary>
    const float MaxHipTurn = 40f;

    /// <summary>Maximum distance that the hips go down for a leg that can't reach its foot's position, in meters.</summary>
    const float MaxHipDrop = 0.06f;

    /// <summary>Offset of a foot from its animated position, in meters, below which the hips needn't go down for it.</summary>
    const float MinReachOffset = 0.01f;

    /// <summary>Rotation of a foot from its animated heading, in degrees, below which the hips needn't go down for it.</summary>
    const float MinReachTurn = 4f;

    /// <summary>Maximum length of a stretched leg, as a share of its full length.</summary>
    const float MaxLegStretch = 0.997f;

    /// <summary>Maximum angular speed of an ankle, in radians per second.</summary>
    const float MaxAnkleSpeed = 29f;

    /// <summary>Maximum height difference between the ground under a foot and the ground under the body, in meters.</summary>
    const float MaxStepHeight = 0.42f;

    /// <summary>Time constant with which a foot in the air adapts to the ground below it, in seconds.</summary>
    const float GroundSeconds = 0.045f;

    /// <summary>Time constant with which the hips adapt to the feet, in seconds.</summary>
    const float HipsSeconds = 0.07f;

    const int Solid = 1 << Layers.Default | 1 << Layers.Ground | 1 << Layers.Vehicles | 1 << Layers.RoadObstacles;

    struct Foot
    {
        /// <summary>Contact point of the sole in world space.</summary>
        public Vector3 Holds;

        /// <summary>Heading that the foot keeps while it stands, in degrees.</summary>
        public float Heading;

        /// <summary>Horizontal offset from the animated to the actual position, in meters.</summary>
        public Vector3 Offset;

        /// <summary>Rotation from the animated to the actual heading, in degrees.</summary>
        public float Turn;

        public bool Stands;
        public bool OnHeel;

        /// <summary>True once the leg has moved the foot to its target position. On stairs, this takes a moment.</summary>
        public bool HasArrived;

        /// <summary>Time that the leg has been trying to reach the foot's position since it landed, in seconds.</summary>
        public float ArrivalSeconds;

        /// <summary>Height of the ground under the foot.</summary>
        public float Ground;

        /// <summary>Normal of the ground under the foot.</summary>
        public Vector3 Up;

        /// <summary>Seconds since a small step began; 0 without a step.</summary>
        public float StepElapsed;

        /// <summary>Offset when the step began.</summary>
        public Vector3 OffsetBefore;

        /// <summary>Rotation when the step began.</summary>
        public float TurnBefore;

        /// <summary>Rotation of the ankle in the last frame.</summary>
        public Quaternion LastRotation;

        public readonly bool IsStepping => StepElapsed > 0f;
    }

    [Runtime]
    readonly Foot[] feet = new Foot[2];

    /// <summary>Vertical offset of the hips, in meters. They go down until the lower foot reaches the ground.</summary>
    [Runtime]
    float hips;

    /// <summary>Seconds that both feet have been standing.</summary>
    [Runtime]
    float stood;

    [Runtime]
    bool wasFree = true;

    [Runtime]
    readonly GroundLying lying = new();

    /// <summary>Largest slip of a standing foot so far, in centimeters.</summary>
    public float SlipCm { get; private set; }

    /// <summary>Largest distance of a standing foot from the ground so far, in centimeters.</summary>
    public float GapCm { get; private set; }

    public void SetGoals(Animator animator)
    {
        if (animator.Avatar.Alive() is not { } body)
            return;
        var isFree = animator.GetBool(HumanMotions.FeetFree);
        var (level, heading) = (Transform.Position.Y, Transform.EulerAngles.Y);
        var lowest = 0f;
        for (var i = 0; i < feet.Length; i++)
        {
            if (isFree || wasFree)
                feet[i] = new()
                {
                    Ground = level,
                    Up = Vector3.UnitY,
                    Heading = heading,
                };
            if (isFree)
                continue;
            var side = HumanBones.Sides[i];
            Hold(ref feet[i], HeelOf(body, side), BallOf(body, side), heading);
            lowest = MathF.Min(lowest, feet[i].Ground - level);
        }
        if (!isFree)
            Follow();
        if (!isFree)
            for (var i = 0; i < feet.Length; i++)
                lowest = MathF.Min(lowest, -MissingTo(feet[i], body, HumanBones.Sides[i], level));
        if (animator.GetBool(HumanMotions.Lies))
            lying.Lay(body, Transform.Position, Solid);
        else
            lying.Forget();
        wasFree = isFree;
        hips += (lowest - hips) * (1f - MathF.Exp(-Time.Delta / HipsSeconds));
        if (hips < -1e-4f)
            body.Bones[0].Position += new Vector3(0f, hips, 0f);
        for (var i = 0; i < feet.Length; i++)
            PlaceFoot(animator, body, i, level);
    }

    void Hold(ref Foot foot, Vector3 heel, Vector3 ball, float heading)
    {
        var onHeel = heel.Y < ball.Y - 0.004f;
        var sole = onHeel ? heel : ball;
        var isUp = sole.Y - Transform.Position.Y > Standing;
        if (foot.IsStepping && !isUp)
        {
            foot.StepElapsed += Time.Delta;
            var left = 1f - Distance.Ease(foot.StepElapsed, 0f, StepSeconds);
            foot.Offset = foot.OffsetBefore * left;
            foot.Turn = foot.TurnBefore * left;
            FindGround(ref foot, sole + foot.Offset, atOnce: false);
            if (foot.StepElapsed < StepSeconds)
                return;
        }
        else if (isUp)
        {
            var left = MathF.Exp(-Time.Delta / ReleaseSeconds * 2f);
            foot.Stands = false;
            foot.StepElapsed = 0f;
            foot.Offset *= left;
            foot.Turn *= left;
            FindGround(ref foot, sole + foot.Offset, atOnce: false);
            return;
        }
        if (!foot.Stands)
        {
            // Adapt a landing foot to the height of the ground at once, even on a step.
            FindGround(ref foot, sole + foot.Offset, atOnce: true);
            foot.Holds = sole + foot.Offset;
            foot.Heading = heading + foot.Turn;
            foot.HasArrived = false;
            foot.ArrivalSeconds = 0f;
        }
        // The weight has shifted between heel and ball, so move the contact point along the foot.
        else if (foot.OnHeel != onHeel)
            foot.Holds += Vector3.Transform(onHeel ? heel - ball : ball - heel, TurnOf(foot));
        foot.Stands = true;
        foot.OnHeel = onHeel;
        foot.StepElapsed = 0f;
        foot.Offset = (foot.Holds - sole) with { Y = 0f };
        foot.Turn = MathF.IEEERemainder(foot.Heading - heading, 360f);
        // The body has turned or moved as far as the leg allows, so the foot follows at once.
        if (MathF.Abs(foot.Turn) > MaxHipTurn || foot.Offset.Length() > MaxStandingOffset)
            Lift(ref foot);
        if (foot.Offset.Length() > MaxOffset)
        {
            foot.Offset = default;
            foot.Turn = 0f;
            foot.Stands = false;
        }
    }

    /// <summary>
    /// Once both feet have stood for a while, the one that is farther from its animated pose takes a step, if it's too far away.
    /// </summary>
    void Follow()
    {
        stood = feet[0].Stands && feet[1].Stands ? stood + Time.Delta : 0f;
        if (stood < FollowDelay)
            return;
        var next = Need(feet[0]) > Need(feet[1]) ? 0 : 1;
        if (Need(feet[next]) < 1f)
            return;
        ref var foot = ref feet[next];
        Lift(ref foot);

        static float Need(in Foot foot) => MathF.Max(foot.Offset.Length() / FollowOffset, MathF.Abs(foot.Turn) / FollowAngle);
    }

    /// <summary>
    /// Returns how far the hips have to go down so that a leg can reach its foot's position, in meters. Otherwise, the heel would come up.
    /// </summary>
    static float MissingTo(in Foot foot, Skeleton body, HumanBones.Side side, float level)
    {
        if (!foot.Stands && !foot.IsStepping)
            return 0f;
        var rise = foot.Ground - level;
        if (foot.Offset.Length() < MinReachOffset && MathF.Abs(rise) < MinReachOffset && MathF.Abs(foot.Turn) < MinReachTurn)
            return 0f;
        var sole = foot.OnHeel ? HeelOf(body, side) : BallOf(body, side);
        var ankle = sole + foot.Offset + Vector3.Transform(body.Bones[side.Foot].Position - sole, TurnOf(foot));
        var toHip = body.Bones[side.UpperLeg].Position - ankle;
        var leg = LegOf(body, side);
        var reach = MathF.Sqrt(MathF.Max(leg * leg - toHip.X * toHip.X - toHip.Z * toHip.Z, 0f));
        return Math.Clamp(toHip.Y - rise - reach, 0f, MaxHipDrop);
    }

    static Quaternion TurnOf(in Foot foot) => Rotations.FromEuler(0f, Math.Clamp(foot.Turn, -MaxHipTurn, MaxHipTurn), 0f);

    void FindGround(ref Foot foot, Vector3 under, bool atOnce)
    {
        var level = Transform.Position.Y;
        var (ground, up) = (level, Vector3.UnitY);
        if (Physics.Raycast(under with { Y = level + MaxStepHeight }, -Vector3.UnitY, out var hit, 2f * MaxStepHeight, Solid))
        {
            ground = hit.Point.Y;
            up = hit.Normal.Y > 0.6f ? hit.Normal : up;
        }
        var share = atOnce ? 1f : 1f - MathF.Exp(-Time.Delta / GroundSeconds);
        foot.Ground += (ground - foot.Ground) * share;
        foot.Up = Vector3.Normalize(Vector3.Lerp(foot.Up, up, share));
    }

    void PlaceFoot(Animator animator, Skeleton body, int number, float level)
    {
        ref var foot = ref feet[number];
        var side = HumanBones.Sides[number];
        var ankle = body.Bones[side.Foot];
        // The foot rises before it moves.
        var lift = foot.IsStepping ? StepHeight * MathF.Sin(MathF.PI * MathF.Pow(MathF.Min(foot.StepElapsed / StepSeconds, 1f), 0.6f)) : 0f;
        var rise = foot.Ground - level;
        // Don't raise a foot that the animation already lifts above the ground under it. Otherwise, the knee would come up to the chest.
        var up = MathF.Min(HeelOf(body, side).Y, BallOf(body, side).Y) - MathF.Min(hips, 0f) - level;
        // During a transition, the animated foot may pass through the ground.
        if (up < 0f)
        {
            lift -= up;
            up = 0f;
        }
        if (rise > 0f)
            rise = MathF.Max(rise - MathF.Max(up - Clearance, 0f), 0f);
        var sole = foot.OnHeel ? HeelOf(body, side) : BallOf(body, side);
        // A standing foot stays on the ground, whatever height a transition gives it.
        var off = foot.Offset with { Y = foot.Stands ? foot.Ground - sole.Y : rise - MathF.Min(hips, 0f) + lift };
        var isOff = off.LengthSquared() > 1e-9f || foot.Up.Y < 0.9999f || MathF.Abs(foot.Turn) > 0.1f;
        var (position, rotation) = (ankle.Position + off, ankle.Rotation);
        if (isOff)
        {
            // The foot turns about its contact point.
            var pivot = sole + off;
            var turn = TwoBones.Between(Vector3.UnitY, foot.Up) * TurnOf(foot);
            var ball = pivot + Vector3.Transform(BallOf(body, side) + off - pivot, turn);
            (position, rotation) = (pivot + Vector3.Transform(position - pivot, turn), Quaternion.Normalize(turn * rotation));
            (position, rotation) = Stretch(body, side, position, ball, rotation);
            // The body has moved so far that the leg can't reach the foot's position any more.
            if (foot.Stands && Vector3.Distance(position, body.Bones[side.UpperLeg].Position) > LegOf(body, side) + ReachTolerance)
                Lift(ref foot);
        }
        LimitTurn(ref foot, BallOf(body, side) + off, ref position, ref rotation, ref isOff);
        var limb = number == 0 ? Limb.LeftFoot : Limb.RightFoot;
        animator.SetGoalPosition(limb, position, isOff ? 1f : 0f);
        animator.SetGoalRotation(limb, rotation, isOff ? 1f : 0f);
    }

    /// <summary>Limits the angular speed of an ankle by turning the foot about its ball.</summary>
    static void LimitTurn(ref Foot foot, Vector3 ball, ref Vector3 ankle, ref Quaternion rotation, ref bool isOff)
    {
        var maxAngle = MaxAnkleSpeed * Time.Delta;
        var angle = 2f * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(foot.LastRotation, rotation)), 1f));
        if (foot.LastRotation != default && angle > maxAngle && maxAngle > 0f)
        {
            var slower = Quaternion.Slerp(foot.LastRotation, rotation, maxAngle / angle);
            ankle = ball + Vector3.Transform(ankle - ball, slower * Quaternion.Conjugate(rotation));
            rotation = slower;
            isOff = true;
        }
        foot.LastRotation = rotation;
    }

    /// <summary>Raises the heel where the leg is too short, so the ball can stay in place.</summary>
    static (Vector3 Ankle, Quaternion Rotation) Stretch(
        Skeleton body,
        HumanBones.Side side,
        Vector3 ankle,
        Vector3 ball,
        Quaternion rotation
    )
    {
        var (hip, leg) = (body.Bones[side.UpperLeg].Position, LegOf(body, side));
        var (before, length) = (Vector3.Normalize(ankle - ball), Vector3.Distance(ankle, ball));
        for (var round = 0; round < 4 && Vector3.Distance(ankle, hip) > leg; round++)
        {
            ankle = hip + Vector3.Normalize(ankle - hip) * leg;
            ankle = ball + Vector3.Normalize(ankle - ball) * length;
        }
        return (ankle, Quaternion.Normalize(TwoBones.Between(before, Vector3.Normalize(ankle - ball)) * rotation));
    }

    static float LegOf(Skeleton body, HumanBones.Side side)
    {
        var places = body.Shape.Places;
        return MaxLegStretch
            * (Vector3.Distance(places[side.UpperLeg], places[side.LowerLeg]) + Vector3.Distance(places[side.LowerLeg], places[side.Foot]));
    }

    /// <summary>Starts a small step that brings the foot back to the body.</summary>
    static void Lift(ref Foot foot)
    {
        foot.Stands = false;
        foot.StepElapsed = 0.0001f;
        foot.OffsetBefore = foot.Offset;
        foot.TurnBefore = foot.Turn;
    }

    static Vector3 HeelOf(Skeleton body, HumanBones.Side side) =>
        body.Bones[side.Foot].TransformPoint(new(0f, -body.Shape.Places[side.Foot].Y, -0.055f));

    static Vector3 BallOf(Skeleton body, HumanBones.Side side) =>
        body.Bones[side.Toes].TransformPoint(new(0f, -body.Shape.Places[side.Toes].Y, 0f));

    /// <summary>Lifts a standing foot if its leg can't hold the foot's position, or doesn't reach it in time.</summary>
    protected override void OnLateFrame()
    {
        if (wasFree || GetComponent<Animator>()?.Avatar.Alive() is not { } body)
            return;
        for (var i = 0; i < feet.Length; i++)
        {
            ref var foot = ref feet[i];
            if (!foot.Stands)
                continue;
            var isThere = Missed(body, i).Length() < MaxMiss;
            if (foot.HasArrived && !isThere || !foot.HasArrived && (foot.ArrivalSeconds += Time.Delta) > MaxArrivalSeconds)
                Lift(ref foot);
            foot.HasArrived |= isThere;
        }
    }

    /// <summary>Returns the offset from the intended to the actual position of a standing foot.</summary>
    Vector3 Missed(Skeleton body, int number)
    {
        ref readonly var foot = ref feet[number];
        var sole = foot.OnHeel ? HeelOf(body, HumanBones.Sides[number]) : BallOf(body, HumanBones.Sides[number]);
        return sole - foot.Holds with { Y = foot.Ground };
    }

    /// <summary>Updates <see cref="SlipCm"/> and <see cref="GapCm"/>. Call it after the limbs have reached their goals.</summary>
    public void Measure(Skeleton body)
    {
        for (var i = 0; i < feet.Length; i++)
        {
            if (feet[i] is not { Stands: true, HasArrived: true })
                continue;
            var missed = Missed(body, i);
            SlipCm = MathF.Max(SlipCm, 100f * (missed with { Y = 0f }).Length());
            GapCm = MathF.Max(GapCm, 100f * MathF.Abs(missed.Y));
        }
    }
}
