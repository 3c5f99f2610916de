using System.Diagnostics;

namespace ZarnTrials;

/// <summary>
/// A clock that two programs on one machine agree on, regardless of their network clocks. It runs as smoothly as each program's frames.
/// </summary>
sealed class MachineTime
{
    /// <summary>Seconds that a frame may be delayed before the clock is synchronized again.</summary>
    const double MaxDelaySeconds = 0.03;

    double ahead = double.MaxValue;

    public double Now
    {
        get
        {
            var difference = Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency * Game.Current.Options.Pace - Time.ExactNow;
            // The smallest difference is the most accurate, because it comes from the frame with the least delay.
            ahead = difference > ahead + MaxDelaySeconds ? difference : Math.Min(ahead, difference);
            return Time.ExactNow + ahead;
        }
    }
}
