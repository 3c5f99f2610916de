using System.Diagnostics;

namespace ZarnTrials;

/// <summary>
/// Seconds that two programs on one machine agree on, whatever they believe of each other's clocks: as smooth as each one's frames.
/// </summary>
sealed class MachineTime
{
    /// <summary>Seconds that a frame may have been held up before the clock is read anew.</summary>
    const double HeldUp = 0.03;

    double ahead = double.MaxValue;

    public double Now
    {
        get
        {
            var difference = Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency * Game.Current.Options.Pace - Time.ExactNow;
            // The quickest frames read it best.
            ahead = difference > ahead + HeldUp ? difference : Math.Min(ahead, difference);
            return Time.ExactNow + ahead;
        }
    }
}
