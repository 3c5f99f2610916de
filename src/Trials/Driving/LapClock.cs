using System.Numerics;

namespace ZarnTrials;

/// <summary>Measures lap times on a closed road. A lap with a shortcut doesn't count.</summary>
public sealed class LapClock : Component
{
    /// <summary>Maximum progress in one physics step, as a share of the lap. More than that is a shortcut.</summary>
    const float MaxAdvancePerStep = 0.1f;

    public RoadLine Line { get; set; } = null!;
    public Transform? Car { get; set; }

    public int Laps { get; private set; }

    /// <summary>Time since the start of the current lap, in seconds.</summary>
    public float Current { get; private set; }

    /// <summary>Time of the last lap, in seconds, or 0 before the first one.</summary>
    public float Last { get; private set; }

    /// <summary>Time of the best lap, in seconds, or 0 before the first one.</summary>
    public float Best { get; private set; }

    /// <summary>Position on the lap, 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Offset from the middle of the road, in meters to the right.</summary>
    public float Offset { get; private set; }

    public bool IsOnRoad => MathF.Abs(Offset) < Line.Samples[Nearest].Width / 2f + 1f;
    public int Nearest { get; private set; }

    bool isRunning;

    protected override void OnPhysicsStep()
    {
        if (!Car)
            return;
        Current += Time.Delta;
        FollowLine(Car.Position);
        var progress = (float)Nearest / Line.Samples.Length;
        var advance = progress - Progress;
        if (advance < -0.5f)
            advance += 1f;
        if (MathF.Abs(advance) > MaxAdvancePerStep)
            isRunning = false;
        if (Progress > 0.9f && progress < 0.1f)
            FinishLap();
        Progress = progress;
    }

    void FinishLap()
    {
        if (isRunning)
        {
            Laps++;
            Last = Current;
            Best = Best == 0f ? Last : MathF.Min(Best, Last);
        }
        isRunning = true;
        Current = 0f;
    }

    void FollowLine(Vector3 position)
    {
        var nearestDistance = float.MaxValue;
        for (var i = 0; i < Line.Samples.Length; i++)
        {
            var distance = Vector3.DistanceSquared(Line.Samples[i].Position, position);
            if (distance < nearestDistance)
            {
                nearestDistance = distance;
                Nearest = i;
            }
        }
        var sample = Line.Samples[Nearest];
        Offset = Vector3.Dot(position - sample.Position, sample.Right);
    }
}
