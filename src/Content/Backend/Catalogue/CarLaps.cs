namespace ZarnContent;

/// <summary>
/// Seconds that each car takes for a lap of the proving ground, always with the same driver. Ratings follow from them, so
/// that a higher one is the quicker car. The benchmark "showroom" measures them anew when a design has changed.
/// </summary>
static class CarLaps
{
    static readonly Dictionary<string, float> Measured = new()
    {
        ["car17"] = 106.9f, ["car37"] = 102.6f, ["car35"] = 100.1f, ["car16"] = 97.2f, ["car41"] = 97.2f, ["car30"] = 97.0f,
        ["car13"] = 96.9f, ["car2"] = 94.3f, ["car43"] = 95.1f, ["car14"] = 93.6f, ["car38"] = 92.7f, ["car33"] = 92.6f,
        ["car12"] = 91.7f, ["car36"] = 90f, ["car44"] = 89.2f, ["car34"] = 89f, ["car18"] = 84.8f, ["car19"] = 86.9f,
        ["car39"] = 84.5f, ["car11"] = 82.3f, ["car15"] = 81.3f, ["car40"] = 78.9f, ["car10"] = 74.8f, ["car42"] = 72.8f,
    };

    public static float Of(string car) => Measured.TryGetValue(car, out var seconds) ? seconds
        : throw new InvalidOperationException($"The car \"{car}\" has no lap time: --benchmark showroom {car} measures it.");
}
