using System.Numerics;

namespace ZarnTrials;

/// <summary>Finds unnatural motion: bones that turn too far in one frame, and left hands that miss their grip.</summary>
[CallOrder(45)]
sealed class ActMeter : Component
{
    /// <summary>Seconds after a restart that aren't measured, because the figure jumps back to its first pose.</summary>
    const float RestartSeconds = 0.1f;

    /// <summary>Largest turn of a bone in one frame, in degrees, and where it happened.</summary>
    static (float Value, string Who) largestTurn;

    /// <summary>Largest distance between a left hand and its grip, in cm, and where it happened.</summary>
    static (float Value, string Who) largestGap;

    [Authored]
    public ActPlayer Player = null!;

    [Authored]
    public LeftHandOnWeapon Hand = null!;

    [Authored]
    public Skeleton Body = null!;

    [Runtime]
    readonly Quaternion[] last = new Quaternion[64];

    /// <summary>Measurements of the current act.</summary>
    public static string Report => $"{largestTurn.Who} {largestTurn.Value:0}°, {largestGap.Who} {largestGap.Value:0.0} cm";

    public static void Reset() => (largestTurn, largestGap) = ((0f, ""), (0f, ""));

    protected override void OnStart()
    {
        Reset();
        Game.Current.NamedValues.Offer("fastestTurn", this, static () => largestTurn.Value);
        Game.Current.NamedValues.Offer("handOffCm", this, static () => largestGap.Value);
    }

    protected override void OnLateFrame()
    {
        for (var i = 0; i < Body.Bones.Length; i++)
        {
            var now = Body.Bones[i].LocalRotation;
            var turn = 2f * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(now, last[i])), 1f)) * (180f / MathF.PI);
            last[i] = now;
            if (Player.Seconds > RestartSeconds && turn > largestTurn.Value)
                largestTurn = (turn, $"{Player.Choose().Name} at {Player.Seconds:0.00} s: {Body.Bones[i].SceneObject.Name}");
        }
        if (Player.Held?.LeftHand is not { } place || Hand.Weight < 0.99f || Player.Seconds < RestartSeconds)
            return;
        var off = 100f * Vector3.Distance(place.Position, Body.Find("LeftHand")!.Position);
        if (off > largestGap.Value)
            largestGap = (off, $"{Player.Choose().Name} at {Player.Seconds:0.00} s");
    }
}
