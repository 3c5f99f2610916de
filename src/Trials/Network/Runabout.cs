using System.Numerics;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Sends as much data over the network as a car, but doesn't simulate one: its owner just moves it in a circle.</summary>
sealed partial class Runabout : NetworkComponent
{
    const float Interval = 0.05f;

    [Synced(IsOwnerWritten = true), Within(-2500, 2500)]
    public float WheelRpm
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    [Synced]
    public float SteerAngle
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    [Runtime]
    float time;

    [Runtime]
    float untilNext;

    protected override void OnFrame()
    {
        if (!IsOwned)
            return;
        time += Time.Delta;
        Transform.Position = new(50f * MathF.Cos(time / 2f), 0f, 50f * MathF.Sin(time / 2f));
        untilNext -= Time.Delta;
        if (untilNext > 0f)
            return;
        untilNext += Interval;
        WheelRpm = 800f + time;
        CmdSteer(time % 30f);
    }

    [Command]
    void CmdSteer([Within(-60, 60)] float angle)
    {
        if (ToServer(angle))
            return;
        SteerAngle = angle;
    }

    public static void Build(SceneObject made)
    {
        made.AddComponent<NetworkIdentity>(i => i.Template = made.Name);
        made.AddComponent<NetworkTransform>();
        made.AddComponent<Runabout>();
    }
}
