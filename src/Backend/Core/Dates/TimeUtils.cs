namespace Nimbo;

public static class TimeUtils
{
    /// <summary>Returns a text like "2 days, 1 h, 5 m", without the parts that are zero.</summary>
    public static string ToReadableString(TimeSpan span)
    {
        span = span.Duration();
        return string.Join(
            ", ",
            new[] { Part(span.Days, span.Days == 1 ? "day" : "days"), Part(span.Hours, "h"), Part(span.Minutes, "m") }.Where(part =>
                part.Length > 0
            )
        );

        static string Part(int count, string unit) => count > 0 ? $"{count} {unit}" : "";
    }
}
