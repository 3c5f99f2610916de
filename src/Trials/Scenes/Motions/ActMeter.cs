using System.Numerics;

namespace ZarnTrials;

/// <summary>Finds puppets: bones that turn too far in one frame, and left hands that aren't where they hold.</summary>
[CallOrder(45)]
sealed class ActMeter : Component
{
    /// <summary>Seconds after a figure was put back to the beginning, which is a jump.</summary>
    const float Jumps = 0.1f;

    /// <summary>Degrees in a frame, and centimetres; and who it was.</summary>
    static (float Value, string Who) fastest,
        farthest;

    [Authored]
    public ActPlayer Player = null!;

    [Authored]
    public LeftHandOnWeapon Hand = null!;

    [Authored]
    public Skeleton Body = null!;

    [Runtime]
    readonly Quaternion[] last = new Quaternion[64];

    /// <summary>What the played act has measured.</summary>
    public static string Report => $"{fastest.Who} {fastest.Value:0}°, {farthest.Who} {farthest.Value:0.0} cm";

    public static void Reset() => (fastest, farthest) = ((0f, ""), (0f, ""));

    protected override void OnStart()
    {
        Reset();
        Game.Current.Figures.Offer("fastestTurn", this, static () => fastest.Value);
        Game.Current.Figures.Offer("handOffCm", this, static () => farthest.Value);
    }

    protected override void OnLateFrame()
    {
        for (var i = 0; i < Body.Bones.Length; i++)
        {
            var now = Body.Bones[i].LocalRotation;
            var turn = 2f * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(now, last[i])), 1f)) * (180f / MathF.PI);
            last[i] = now;
            if (Player.Seconds > Jumps && turn > fastest.Value)
                fastest = (turn, $"{Player.Choose().Name} at {Player.Seconds:0.00} s: {Body.Bones[i].SceneObject.Name}");
        }
        if (Player.Held?.LeftHand is not { } place || Hand.Weight < 0.99f || Player.Seconds < Jumps)
            return;
        var off = 100f * Vector3.Distance(place.Position, Body.Find("LeftHand")!.Position);
        if (off > farthest.Value)
            farthest = (off, $"{Player.Choose().Name} at {Player.Seconds:0.00} s");
    }
}
