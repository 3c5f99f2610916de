using System.Numerics;

namespace ZarnTrials;

/// <summary>Takes the time of each round on a closed road. Who cuts more than a bend starts anew.</summary>
public sealed class LapClock : Component
{
    /// <summary>Share of the round that one may be ahead of where one was last.</summary>
    const float LongestJump = 0.1f;

    public RoadLine Line { get; set; } = null!;
    public Transform? Car { get; set; }

    public int Laps { get; private set; }

    /// <summary>Seconds.</summary>
    public float Current { get; private set; }
    public float Last { get; private set; }
    public float Best { get; private set; }

    /// <summary>0..1 of the round.</summary>
    public float Progress { get; private set; }

    /// <summary>Metres to the right of the middle of the road.</summary>
    public float Beside { get; private set; }
    public bool IsOnRoad => MathF.Abs(Beside) < Line.Samples[Nearest].Width / 2f + 1f;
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
        if (MathF.Abs(advance) > LongestJump)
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

    void FollowLine(Vector3 place)
    {
        var least = float.MaxValue;
        for (var i = 0; i < Line.Samples.Length; i++)
        {
            var distance = Vector3.DistanceSquared(Line.Samples[i].Position, place);
            if (distance < least)
                (least, Nearest) = (distance, i);
        }
        var sample = Line.Samples[Nearest];
        Beside = Vector3.Dot(place - sample.Position, sample.Right);
    }
}
