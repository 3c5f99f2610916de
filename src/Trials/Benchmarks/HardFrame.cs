using System.Globalization;

namespace ZarnTrials;

/// <summary>A slow frame and what it spent its time on. <see cref="At"/> is in seconds, the durations are in milliseconds.</summary>
readonly record struct HardFrame(double At, bool IsCovered, double Whole, double Game, double Ran, double Collected, double Compiled)
{
    public string Tell() =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{(IsCovered ? "covered, " : "")}at {At:0.0} s: {Whole:0} ms, {Ran:0} of them at work; "
        ) + string.Create(CultureInfo.InvariantCulture, $"game {Game:0}, memory {Collected:0}, new code {Compiled:0}");
}
