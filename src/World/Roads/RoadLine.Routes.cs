namespace ZarnWorld;

public sealed partial class RoadLine
{
    RoadLine(RoadSample[] samples, float length, bool isClosed) => (Samples, Length, IsClosed) = (samples, length, isClosed);

    /// <summary>The same closed road as one drives it from there on, either way. Its kerbs and banks stay where they are.</summary>
    public RoadLine From(float distance, bool isBackwards)
    {
        if (!IsClosed)
            throw new InvalidOperationException("Only a closed road can begin anywhere.");
        var first = (int)MathF.Round(distance / SampleLength);
        var samples = new RoadSample[Samples.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = this[isBackwards ? first - i : first + i] with { Distance = i * SampleLength };
            samples[i] = !isBackwards
                ? sample
                : sample with
                {
                    Forward = -sample.Forward,
                    Right = -sample.Right,
                    Curvature = -sample.Curvature,
                    LeftKerb = sample.RightKerb,
                    RightKerb = sample.LeftKerb,
                };
        }
        return new(samples, Length, isClosed: true);
    }

    /// <summary>The same line so many metres above the road.</summary>
    public RoadLine Raised(float metres) =>
        new([.. Samples.Select(sample => sample with { Position = sample.At(0f, metres) })], Length, IsClosed);
}
