using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Measures faults of the animation and the camera: feet that slip or float, bones that jerk, a camera inside a wall. Offers the worst
/// values to scripts.
/// </summary>
[CallOrder(2000)] // after everything has been placed
sealed class FeetWatch : Component
{
    const float Degrees = 180f / MathF.PI;

    /// <summary>Seconds until the character has taken the first pose.</summary>
    const float SettleSeconds = 0.5f;

    [Runtime]
    Quaternion[] before = [];

    [Runtime]
    float worstTurn;

    [Runtime]
    float throughWalls;

    /// <summary>Index of the bone with the worst turn.</summary>
    [Runtime]
    int worstBone;

    [Runtime]
    readonly Collider?[] found = new Collider?[4];

    protected override void OnStart()
    {
        var figures = Game.Current.NamedValues;
        figures.Offer("footSlipCm", this, () => GetComponent<FootPlanter>()!.SlipCm);
        figures.Offer("footGapCm", this, () => GetComponent<FootPlanter>()!.GapCm);
        figures.Offer("boneDegrees", this, () => worstTurn);
        figures.Offer("framesThroughWalls", this, () => throughWalls);
        figures.Offer("worstBone", this, () => worstBone);
        figures.Offer("dummiesFallen", this, static () => Dummy.Falls);
        figures.Offer("x", this, () => Transform.Position.X);
        figures.Offer("y", this, () => Transform.Position.Y);
        figures.Offer("z", this, () => Transform.Position.Z);
    }

    protected override void OnLateFrame()
    {
        if (Time.Now < SettleSeconds || GetComponent<Animator>()?.Avatar is not { } body)
            return;
        GetComponent<FootPlanter>()!.Measure(body);
        if (before.Length != body.Bones.Length)
            before = [.. body.Bones.Select(static bone => bone.LocalRotation)];
        for (var i = 0; i < before.Length; i++)
        {
            var now = body.Bones[i].LocalRotation;
            var turn = 2f * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(before[i], now)), 0f, 1f)) * Degrees;
            if (turn > worstTurn)
            {
                worstTurn = turn;
                worstBone = i;
            }
            before[i] = now;
        }
        if (Camera.Main is not { } camera)
            return;
        if (Physics.OverlapSphere(camera.Transform.Position, 0.05f, found, AIUtil.Geometry) > 0)
            throughWalls++;
    }
}
