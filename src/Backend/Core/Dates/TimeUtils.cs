namespace Nimbo;

public static class TimeUtils
{
    /// <summary>Returns a text like "2 days, 1 h, 5 ms" (5 minutes), without the parts that are zero.</summary>
    public static string ToReadableString(TimeSpan span)
    {
        span = span.Duration();
        return string.Join(
            ", ",
            new[] { Part(span.Days, "day"), Part(span.Hours, "h"), Part(span.Minutes, "m") }.Where(part => part.Length > 0)
        );

        static string Part(int count, string unit)
        {
            if (count > 0)
                return $"{count} {unit}{(count == 1 ? "" : "s")}";
            return "";
        }
    }
}
