using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Keeps a foot where it has come down until it lifts off again, on the ground that is there: kerbs, stairs and slopes. Where the
/// body stands but has gone on or turned above its feet, they follow with small steps, one after the other.
/// </summary>
[CallOrder(45)] // Behind the limbs.
public sealed class FootPlanter : Component, IGoalSetter
{
    /// <summary>A sole lower than this stands, metres.</summary>
    const float Standing = 0.012f;

    /// <summary>Seconds in which a lifted foot finds back to its way.</summary>
    const float Release = 0.09f;

    /// <summary>Further than this it can't be held, metres: the body was put elsewhere.</summary>
    const float Farthest = 0.6f;

    /// <summary>A foot that stands this far off its place follows, metres and degrees.</summary>
    const float FarOff = 0.05f,
        FarTurned = 18f;

    /// <summary>Seconds that both feet stand before one of them follows, and that its step takes.</summary>
    const float Patience = 0.1f,
        StepSeconds = 0.26f;
    const float StepHeight = 0.045f;

    /// <summary>Metres that a flying foot keeps to the ground under it.</summary>
    const float Clearance = 0.06f;

    /// <summary>Metres that a foot can stand off its place before the leg is too short.</summary>
    const float MostLeft = 0.16f;

    /// <summary>Metres that a standing foot may be out of a leg's reach.</summary>
    const float MostOver = 0.01f;

    /// <summary>Metres that a leg may miss a standing foot's place before the foot is taken off the ground, and seconds to get
    /// there.</summary>
    const float MostMissed = 0.015f,
        LongestArrival = 0.12f;

    /// <summary>Degrees that a leg can turn in its hip.</summary>
    const float MostTurned = 40f;

    /// <summary>Metres that hips go down for a leg that has to reach aside; and from when on one has to, metres and degrees.</summary>
    const float MostBent = 0.06f,
        OffPlace = 0.01f,
        OffTurned = 4f;

    /// <summary>Share of a leg's length that it is stretched to at the most.</summary>
    const float LongestLeg = 0.997f;

    /// <summary>Radians a second.</summary>
    const float FastestTurn = 29f;

    /// <summary>Metres that the ground under a foot may differ from the ground under the body.</summary>
    const float HighestStep = 0.42f;

    /// <summary>Seconds in which a foot in the air finds the height of what lies under it, and the hips find theirs.</summary>
    const float GroundSeconds = 0.045f,
        HipsSeconds = 0.07f;
    const int Solid = 1 << Layers.Default | 1 << Layers.Ground | 1 << Layers.Vehicles | 1 << Layers.RoadObstacles;

    struct Foot
    {
        /// <summary>The point of the sole that stands, in the world, and the body's heading when it came down.</summary>
        public Vector3 Holds;
        public float Heading;

        /// <summary>From where the motion has the foot to where it is kept: metres on the level, degrees.</summary>
        public Vector3 Off;
        public float Turned;
        public bool Stands,
            OnHeel;

        /// <summary>A leg needs a moment to its place on a step; until then the foot is still coming down.</summary>
        public bool HasArrived;
        public float Arrives;

        /// <summary>Height of the ground under it, and its slope.</summary>
        public float Ground;
        public Vector3 Up;

        /// <summary>Seconds into a small step, and what was off when it began.</summary>
        public float Steps;
        public Vector3 OffBefore;
        public float TurnedBefore;

        /// <summary>How it was turned in the last picture.</summary>
        public Quaternion Seen;

        public readonly bool IsStepping => Steps > 0f;
    }

    [Runtime]
    readonly Foot[] feet = new Foot[2];

    /// <summary>Metres that the hips give way so that the lower foot reaches the ground.</summary>
    [Runtime]
    float hips;

    /// <summary>Seconds that both have stood.</summary>
    [Runtime]
    float stood;

    [Runtime]
    bool wasFree = true;

    [Runtime]
    readonly GroundLying lying = new();

    /// <summary>How far a standing foot has moved at the most, centimetres.</summary>
    public float SlipCm { get; private set; }

    /// <summary>How far over or in the ground one has stood at the most.</summary>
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
            lying.Lay(body, level, Solid);
        else
            lying.Forget();
        wasFree = isFree;
        hips += (lowest - hips) * (1f - MathF.Exp(-Time.Delta / HipsSeconds));
        if (hips < -1e-4f)
            body.Bones[0].Position += new Vector3(0f, hips, 0f);
        for (var i = 0; i < feet.Length; i++)
            Place(animator, body, i, level);
    }

    void Hold(ref Foot foot, Vector3 heel, Vector3 ball, float heading)
    {
        var onHeel = heel.Y < ball.Y - 0.004f;
        var sole = onHeel ? heel : ball;
        var isUp = sole.Y - Transform.Position.Y > Standing;
        if (foot.IsStepping && !isUp)
        {
            foot.Steps += Time.Delta;
            var left = 1f - Distance.Ease(foot.Steps, 0f, StepSeconds);
            (foot.Off, foot.Turned) = (foot.OffBefore * left, foot.TurnedBefore * left);
            FindGround(ref foot, sole + foot.Off, atOnce: false);
            if (foot.Steps < StepSeconds)
                return;
        }
        else if (isUp)
        {
            var left = MathF.Exp(-Time.Delta / Release * 2f);
            (foot.Stands, foot.Steps, foot.Off, foot.Turned) = (false, 0f, foot.Off * left, foot.Turned * left);
            FindGround(ref foot, sole + foot.Off, atOnce: false);
            return;
        }
        if (!foot.Stands)
        {
            // It comes down on what lies there, however quickly that rose.
            FindGround(ref foot, sole + foot.Off, atOnce: true);
            (foot.Holds, foot.Heading) = (sole + foot.Off, heading + foot.Turned);
            (foot.HasArrived, foot.Arrives) = (false, 0f);
        }
        // From the heel the weight goes over to the ball, which lies ahead of it as the foot is turned.
        else if (foot.OnHeel != onHeel)
            foot.Holds += Vector3.Transform(onHeel ? heel - ball : ball - heel, Aside(foot));
        (foot.Stands, foot.OnHeel, foot.Steps) = (true, onHeel, 0f);
        foot.Off = (foot.Holds - sole) with { Y = 0f };
        foot.Turned = MathF.IEEERemainder(foot.Heading - heading, 360f);
        // The body has turned on it, or gone away from it, as far as a leg lets it: the foot goes after it at once.
        if (MathF.Abs(foot.Turned) > MostTurned || foot.Off.Length() > MostLeft)
            Lift(ref foot);
        if (foot.Off.Length() > Farthest)
            (foot.Off, foot.Turned, foot.Stands) = (default, 0f, false);
    }

    /// <summary>The foot that is farther from its place goes there while the other one bears the body.</summary>
    void Follow()
    {
        stood = feet[0].Stands && feet[1].Stands ? stood + Time.Delta : 0f;
        if (stood < Patience)
            return;
        var next = Need(feet[0]) > Need(feet[1]) ? 0 : 1;
        if (Need(feet[next]) < 1f)
            return;
        ref var foot = ref feet[next];
        Lift(ref foot);

        static float Need(in Foot foot) => MathF.Max(foot.Off.Length() / FarOff, MathF.Abs(foot.Turned) / FarTurned);
    }

    /// <summary>Metres that the hips are too high for a leg whose foot stands off its place: knees bend, feet don't tilt.</summary>
    static float MissingTo(in Foot foot, Skeleton body, HumanBones.Side side, float level)
    {
        if (!foot.Stands && !foot.IsStepping)
            return 0f;
        var rise = foot.Ground - level;
        if (foot.Off.Length() < OffPlace && MathF.Abs(rise) < OffPlace && MathF.Abs(foot.Turned) < OffTurned)
            return 0f;
        var sole = foot.OnHeel ? HeelOf(body, side) : BallOf(body, side);
        var ankle = sole + foot.Off + Vector3.Transform(body.Bones[side.Foot].Position - sole, Aside(foot));
        var way = body.Bones[side.UpperLeg].Position - ankle;
        var leg = LegOf(body, side);
        var reach = MathF.Sqrt(MathF.Max(leg * leg - way.X * way.X - way.Z * way.Z, 0f));
        return Math.Clamp(way.Y - rise - reach, 0f, MostBent);
    }

    static Quaternion Aside(in Foot foot) => Rotations.FromEuler(0f, Math.Clamp(foot.Turned, -MostTurned, MostTurned), 0f);

    void FindGround(ref Foot foot, Vector3 under, bool atOnce)
    {
        var level = Transform.Position.Y;
        var (ground, up) = (level, Vector3.UnitY);
        if (Physics.Raycast(under with { Y = level + HighestStep }, -Vector3.UnitY, out var hit, 2f * HighestStep, Solid))
            (ground, up) = (hit.Point.Y, hit.Normal.Y > 0.6f ? hit.Normal : up);
        var way = atOnce ? 1f : 1f - MathF.Exp(-Time.Delta / GroundSeconds);
        foot.Ground += (ground - foot.Ground) * way;
        foot.Up = Vector3.Normalize(Vector3.Lerp(foot.Up, up, way));
    }

    void Place(Animator animator, Skeleton body, int number, float level)
    {
        ref var foot = ref feet[number];
        var side = HumanBones.Sides[number];
        var ankle = body.Bones[side.Foot];
        // It is off the ground before it goes anywhere.
        var lift = foot.IsStepping ? StepHeight * MathF.Sin(MathF.PI * MathF.Pow(MathF.Min(foot.Steps / StepSeconds, 1f), 0.6f)) : 0f;
        var rise = foot.Ground - level;
        // A heel that is kicked up over higher ground needs no lift, or the knee would be at the chest downhill.
        var up = MathF.Min(HeelOf(body, side).Y, BallOf(body, side).Y) - MathF.Min(hips, 0f) - level;
        // On its way from one motion to another it may lead through the ground.
        if (up < 0f)
            (lift, up) = (lift - up, 0f);
        if (rise > 0f)
            rise = MathF.Max(rise - MathF.Max(up - Clearance, 0f), 0f);
        var sole = foot.OnHeel ? HeelOf(body, side) : BallOf(body, side);
        // One that stands does so on the ground, whatever a fade makes of its height.
        var off = foot.Off with { Y = foot.Stands ? foot.Ground - sole.Y : rise - MathF.Min(hips, 0f) + lift };
        var isOff = off.LengthSquared() > 1e-9f || foot.Up.Y < 0.9999f || MathF.Abs(foot.Turned) > 0.1f;
        var (place, rotation) = (ankle.Position + off, ankle.Rotation);
        if (isOff)
        {
            // It turns about the point on which it stands.
            var pivot = sole + off;
            var turn = TwoBones.Between(Vector3.UnitY, foot.Up) * Aside(foot);
            var ball = pivot + Vector3.Transform(BallOf(body, side) + off - pivot, turn);
            (place, rotation) = (pivot + Vector3.Transform(place - pivot, turn), Quaternion.Normalize(turn * rotation));
            (place, rotation) = Stretch(body, side, place, ball, rotation);
            // The body has gone on farther than a leg is long: it can't stand there any more.
            if (foot.Stands && Vector3.Distance(place, body.Bones[side.UpperLeg].Position) > LegOf(body, side) + MostOver)
                Lift(ref foot);
        }
        KeepUp(ref foot, BallOf(body, side) + off, ref place, ref rotation, ref isOff);
        var limb = number == 0 ? Limb.LeftFoot : Limb.RightFoot;
        animator.SetGoalPosition(limb, place, isOff ? 1f : 0f);
        animator.SetGoalRotation(limb, rotation, isOff ? 1f : 0f);
    }

    /// <summary>An ankle turns no faster than others do, about the ball.</summary>
    static void KeepUp(ref Foot foot, Vector3 ball, ref Vector3 ankle, ref Quaternion rotation, ref bool isOff)
    {
        var most = FastestTurn * Time.Delta;
        var angle = 2f * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(foot.Seen, rotation)), 1f));
        if (foot.Seen != default && angle > most && most > 0f)
        {
            var slower = Quaternion.Slerp(foot.Seen, rotation, most / angle);
            ankle = ball + Vector3.Transform(ankle - ball, slower * Quaternion.Conjugate(rotation));
            (rotation, isOff) = (slower, true);
        }
        foot.Seen = rotation;
    }

    /// <summary>Where the leg is too short the heel comes up, so that the ball can stay.</summary>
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
        return LongestLeg
            * (Vector3.Distance(places[side.UpperLeg], places[side.LowerLeg]) + Vector3.Distance(places[side.LowerLeg], places[side.Foot]));
    }

    /// <summary>It follows the body by a small step of its own.</summary>
    static void Lift(ref Foot foot) =>
        (foot.Stands, foot.Steps, foot.OffBefore, foot.TurnedBefore) = (false, 0.0001f, foot.Off, foot.Turned);

    static Vector3 HeelOf(Skeleton body, HumanBones.Side side) =>
        body.Bones[side.Foot].TransformPoint(new(0f, -body.Shape.Places[side.Foot].Y, -0.055f));

    static Vector3 BallOf(Skeleton body, HumanBones.Side side) =>
        body.Bones[side.Toes].TransformPoint(new(0f, -body.Shape.Places[side.Toes].Y, 0f));

    /// <summary>Looks at what the limbs have made of it.</summary>
    protected override void OnLateFrame()
    {
        if (wasFree || GetComponent<Animator>()?.Avatar.Alive() is not { } body)
            return;
        for (var i = 0; i < feet.Length; i++)
        {
            ref var foot = ref feet[i];
            if (!foot.Stands)
                continue;
            var isThere = Missed(body, i).Length() < MostMissed;
            if (foot.HasArrived && !isThere || !foot.HasArrived && (foot.Arrives += Time.Delta) > LongestArrival)
                Lift(ref foot);
            foot.HasArrived |= isThere;
        }
    }

    /// <summary>From where a foot shall stand to where it is.</summary>
    Vector3 Missed(Skeleton body, int number)
    {
        ref readonly var foot = ref feet[number];
        var sole = foot.OnHeel ? HeelOf(body, HumanBones.Sides[number]) : BallOf(body, HumanBones.Sides[number]);
        return sole - foot.Holds with { Y = foot.Ground };
    }

    /// <summary>Measured on what is seen, after the limbs have reached their goals.</summary>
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
