namespace ZarnWorld;

public sealed partial class RoadLine
{
    RoadLine(RoadSample[] samples, float length, bool isClosed) => (Samples, Length, IsClosed) = (samples, length, isClosed);

    /// <summary>
    /// Returns the same closed road from another starting point, in either direction. Its curbs and banking stay where they are.
    /// </summary>
    public RoadLine From(float distance, bool isBackward)
    {
        if (!IsClosed)
            throw new InvalidOperationException("Only a closed road can start at any point.");
        var first = (int)MathF.Round(distance / SampleLength);
        var samples = new RoadSample[Samples.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = this[isBackward ? first - i : first + i] with { Distance = i * SampleLength };
            samples[i] = !isBackward
                ? sample
                : sample with
                {
                    Forward = -sample.Forward,
                    Right = -sample.Right,
                    Curvature = -sample.Curvature,
                };
        }
        return new(samples, Length, isClosed: true);
    }

    /// <summary>Returns the same line, raised above the road.</summary>
    public RoadLine Raised(float meters) =>
        new([.. Samples.Select(sample => sample with { Position = sample.At(0f, meters) })], Length, IsClosed);
}
