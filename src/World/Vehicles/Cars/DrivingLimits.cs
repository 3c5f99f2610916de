namespace ZarnWorld;

/// <summary>
/// How much faster than calmly each car goes round bends and still holds the road, on every race's road. The benchmark "limits"
/// measures it anew, and must do so when tyres, brakes, steering or a car's design have changed.
/// </summary>
static class DrivingLimits
{
    static readonly Dictionary<string, float> Measured = new()
    {
        ["default"] = 1.24f, ["car30"] = 1.24f, ["car2"] = 1.24f, ["car17"] = 1.24f, ["car41"] = 1.14f,
        ["car33"] = 1.24f, ["car12"] = 1.24f, ["car14"] = 1.24f, ["car37"] = 1.18f, ["car11"] = 1.18f,
        ["car13"] = 1.1f, ["car43"] = 0.94f, ["car34"] = 1.02f, ["car39"] = 1.2f, ["car35"] = 1.14f,
        ["car38"] = 1.12f, ["car44"] = 1.16f, ["car19"] = 1.24f, ["car16"] = 1.2f, ["car36"] = 1.24f,
        ["car18"] = 1.16f, ["car15"] = 1.24f, ["car40"] = 1.24f, ["car10"] = 1.24f, ["car42"] = 1.24f,
    };

    public static float Of(string car) => Measured.GetValueOrDefault(car, 1f);
}
