using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Keeps a foot where it has come down until it lifts off again: also on bends, where the body turns above it, and while
/// a walk begins or ends.
/// </summary>
public sealed class FootPlanter : Component, IGoalSetter
{
    /// <summary>A sole lower than this stands, metres.</summary>
    const float Standing = 0.012f;
    /// <summary>Seconds in which a lifted foot finds back to its way.</summary>
    const float Release = 0.09f;
    /// <summary>Further than this it can't be held, metres: the body was put elsewhere.</summary>
    const float Farthest = 0.35f;
    /// <summary>Share of a leg's length that it is stretched to at the most.</summary>
    const float LongestLeg = 0.997f;

    struct Foot
    {
        /// <summary>The point of the sole that stands, in the world.</summary>
        public Vector3 Holds;
        /// <summary>From where the motion has the foot to where it is kept.</summary>
        public Vector3 Off;
        public bool Stands, OnHeel;
    }

    [Runtime] readonly Foot[] feet = new Foot[2];

    /// <summary>How far a standing foot has moved at the most, centimetres.</summary>
    public float SlipCm { get; private set; }

    public void SetGoals(Animator animator)
    {
        if (animator.Avatar.Alive() is not { } body) return;
        for (var i = 0; i < feet.Length; i++)
        {
            var side = HumanBones.Sides[i];
            var ankle = body.Bones[side.Foot];
            Hold(ref feet[i], HeelOf(body, side), BallOf(body, side));
            var (place, rotation) = Stretch(body, side, ankle.Position + feet[i].Off, BallOf(body, side) + feet[i].Off, ankle.Rotation);
            var weight = feet[i].Off.LengthSquared() > 1e-9f ? 1f : 0f;
            var limb = i == 0 ? Limb.LeftFoot : Limb.RightFoot;
            animator.SetGoalPosition(limb, place, weight);
            animator.SetGoalRotation(limb, rotation, weight);
        }
    }

    /// <summary>Where the leg is too short the heel comes up, so that the ball can stay.</summary>
    static (Vector3 Ankle, Quaternion Rotation) Stretch(Skeleton body, HumanBones.Side side, Vector3 ankle, Vector3 ball,
        Quaternion rotation)
    {
        var (hip, places) = (body.Bones[side.UpperLeg].Position, body.Shape.Places);
        var leg = LongestLeg * (Vector3.Distance(places[side.UpperLeg], places[side.LowerLeg])
            + Vector3.Distance(places[side.LowerLeg], places[side.Foot]));
        var (before, length) = (Vector3.Normalize(ankle - ball), Vector3.Distance(ankle, ball));
        for (var round = 0; round < 4 && Vector3.Distance(ankle, hip) > leg; round++)
        {
            ankle = hip + Vector3.Normalize(ankle - hip) * leg;
            ankle = ball + Vector3.Normalize(ankle - ball) * length;
        }
        return (ankle, Quaternion.Normalize(TwoBones.Between(before, Vector3.Normalize(ankle - ball)) * rotation));
    }

    static Vector3 HeelOf(Skeleton body, HumanBones.Side side) =>
        body.Bones[side.Foot].TransformPoint(new(0f, -body.Shape.Places[side.Foot].Y, -0.055f));
    static Vector3 BallOf(Skeleton body, HumanBones.Side side) =>
        body.Bones[side.Toes].TransformPoint(new(0f, -body.Shape.Places[side.Toes].Y, 0f));

    void Hold(ref Foot foot, Vector3 heel, Vector3 ball)
    {
        var ground = Transform.Position.Y;
        var onHeel = heel.Y < ball.Y - 0.004f;
        var sole = onHeel ? heel : ball;
        if (sole.Y - ground > Standing)
        {
            foot.Stands = false;
            foot.Off *= MathF.Exp(-Time.Delta / Release * 2f);
            return;
        }
        // From the heel the weight goes over to the ball, which lies where it is by then.
        if (!foot.Stands || foot.OnHeel != onHeel) foot.Holds = sole + foot.Off;
        (foot.Stands, foot.OnHeel) = (true, onHeel);
        foot.Off = (foot.Holds - sole) with { Y = 0f };
        if (foot.Off.Length() > Farthest) (foot.Off, foot.Stands) = (default, false);
    }

    /// <summary>Measured on what is seen, after the limbs have reached their goals.</summary>
    public void Measure(Skeleton body)
    {
        for (var i = 0; i < feet.Length; i++)
        {
            var sole = feet[i].OnHeel ? HeelOf(body, HumanBones.Sides[i]) : BallOf(body, HumanBones.Sides[i]);
            if (feet[i].Stands) SlipCm = MathF.Max(SlipCm, 100f * ((sole - feet[i].Holds) with { Y = 0f }).Length());
        }
    }
}
