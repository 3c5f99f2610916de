using System.Text.Json;
using System.Text.Json.Serialization;

namespace ZarnWorld;

/// <summary>
/// A designer's description of a car. Lengths are in meters, in the car's local space: x right, y up from the ground, z forward from the
/// midpoint between the axles. Lists of pairs define smooth curves of [z, value].
/// </summary>
public sealed record CarData
{
    public required string Name { get; init; }
    public required string Make { get; init; }

    /// <summary>Type of the car in everyday words, such as "small hatchback".</summary>
    public required string Kind { get; init; }

    /// <summary>Factory color, as "#RRGGBB".</summary>
    public string Paint { get; init; } = "#B0B4B8";

    public string Accent { get; init; } = "#15171A";
    public float Metallic { get; init; } = 0.35f;
    public string Caliper { get; init; } = "#3A3D40";

    public required float Wheelbase { get; init; }
    public required float FrontOverhang { get; init; }
    public required float RearOverhang { get; init; }
    public required WheelData Wheels { get; init; }

    // ---- The lower body ----

    public required float[][] HalfWidth { get; init; }

    /// <summary>Height of the hood, the waist and the trunk along the car's center line.</summary>
    public required float[][] Middle { get; init; }

    /// <summary>Height of the edge between side and top.</summary>
    public required float[][] Shoulder { get; init; }

    /// <summary>Height of the lower edge.</summary>
    public required float[][] Floor { get; init; }

    /// <summary>Squareness of the top's cross-section: 2 is a round hood, 6 a flat one with a sharp edge.</summary>
    public float Crown { get; init; } = 2.6f;

    public required LevelData Levels { get; init; }
    public required EndData Nose { get; init; }
    public required EndData Tail { get; init; }

    /// <summary>How far the fenders bulge out over the wheels: [front, rear].</summary>
    public float[] Flare { get; init; } = [0.02f, 0.03f];

    /// <summary>Whether it's a trailer: a box on wheels, which uses only the length and width of the body.</summary>
    public bool IsTrailer { get; init; }
    public CabinData? Cabin { get; init; }

    /// <summary>[front z, rear z] of each door on one side, from front to rear.</summary>
    public float[][] Doors { get; init; } = [];

    /// <summary>Size of the hood: [z of its rear edge, share of the width]. Empty if there is no hood.</summary>
    public float[] Hood { get; init; } = [];

    /// <summary>Distances from the middle to the seams of the trunk lid or tailgate, as shares of the half width.</summary>
    public float[] BootSeams { get; init; } = [0.76f];

    /// <summary>[height at the middle, height at the wheel arch] of the front bumper's upper edge.</summary>
    public float[] FrontBumper { get; init; } = [0.5f, 0.5f];

    public float[] RearBumper { get; init; } = [0.5f, 0.5f];

    /// <summary>Heights of the license plates: [front, rear]. 0 for none.</summary>
    public float[] Plates { get; init; } = [0.34f, 0.5f];

    /// <summary>
    /// Unpainted plastic around the wheels and along the sills: [width over the arch, height above the lower edge]. Empty for none.
    /// </summary>
    public float[] Cladding { get; init; } = [];

    public BedData? Bed { get; init; }

    /// <summary>Version of the stock rear wing; 0 for none.</summary>
    public int Wing { get; init; }

    /// <summary>A wing in the tail that extends at speed. It replaces <see cref="Wing"/>.</summary>
    public MovingWingData? MovingWing { get; init; }
    public Extra[] Extras { get; init; } = [];
    public ExhaustData Exhaust { get; init; } = new();
    public SeatData Seats { get; init; } = new();

    /// <summary>Index of the stock rims.</summary>
    public int RimFace { get; init; }
    public PatchData[] Patches { get; init; } = [];

    [JsonIgnore]
    public float FrontEnd => Wheelbase / 2 + FrontOverhang;

    [JsonIgnore]
    public float RearEnd => -Wheelbase / 2 - RearOverhang;

    static readonly JsonSerializerOptions Options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(JsonNamingPolicy.CamelCase) },
    };

    /// <exception cref="FormatException">The text isn't valid. The message names the car and the problem.</exception>
    public static CarData Parse(string id, string text)
    {
        try
        {
            return JsonSerializer.Deserialize<CarData>(text, Options) ?? throw new JsonException("It is empty.");
        }
        catch (JsonException e)
        {
            throw new FormatException($"The data of \"{id}\" can't be read: {e.Message}", e);
        }
    }
}

public sealed record WheelData
{
    public required float Radius { get; init; }
    public required float Width { get; init; }
    public float RearWidth { get; init; }

    /// <summary>Diameter of the rim, in inches.</summary>
    public required int Rim { get; init; }

    /// <summary>Gap between tire and wheel arch.</summary>
    public float Gap { get; init; } = 0.045f;

    /// <summary>How far the tires are inset from the body's side.</summary>
    public float Inset { get; init; } = 0.02f;

    /// <summary>2 is a round arch, 4 a square one.</summary>
    public float ArchSquareness { get; init; } = 2f;
}

/// <summary>Cross-section of the body: insets of its side, nose and tail at several shares of its height.</summary>
public sealed record LevelData
{
    public required float[] Height { get; init; }
    public required float[] Side { get; init; }
    public required float[] Nose { get; init; }
    public required float[] Tail { get; init; }
}

public sealed record ExhaustData
{
    /// <summary>Distances of the pipes on one side from the car's middle. Empty for an electric car.</summary>
    public float[] At { get; init; } = [0.5f];

    public float Radius { get; init; } = 0.035f;

    /// <summary>Height above the body's lower edge at the rear.</summary>
    public float Height { get; init; } = 0.03f;

    public bool IsOneSided { get; init; }
}

/// <param name="Depth">Distance from the wing's front edge to its rear edge.</param>
public sealed record MovingWingData(float Depth, Finish Finish);

/// <summary>The open bed behind a pickup's cabin: z of its two ends, half its width, and the height of its floor.</summary>
public sealed record BedData(float Front, float Rear, float HalfWidth, float Floor);

public enum Extra
{
    RoofRails,
    BullBar,
    SpareWheel,
    LightBar,
    RollHoops,
    SoftTop,
    PoliceLights,
    Snorkel,
    RoofRack,
    TruckFrame,
}

public sealed record SeatData
{
    /// <summary>z of the front backrests at their bottom.</summary>
    public float Front { get; init; } = -0.35f;

    /// <summary>z of the rear backrest at its bottom; 0 if there is no rear bench.</summary>
    public float Rear { get; init; }

    /// <summary>Height of the seat cushions.</summary>
    public float Height { get; init; } = 0.48f;

    public string Color { get; init; } = "#2B2826";
}

/// <summary>The rounded end of a body or cabin, seen from above.</summary>
public sealed record EndData(float Length, float Squareness)
{
    /// <summary>Returns how far the end recedes at a share of the half width.</summary>
    public float BackAt(float part) =>
        Length * (1f - MathF.Pow(1f - MathF.Pow(Math.Clamp(MathF.Abs(part), 0f, 1f), Squareness), 1f / Squareness));
}

public sealed record CabinData
{
    /// <summary>z of the lower and the upper edge of the windshield, in the middle.</summary>
    public required float[] Screen { get; init; }

    /// <summary>z of the lower and the upper edge of the rear window, in the middle.</summary>
    public required float[] Back { get; init; }
    public required float[][] Roof { get; init; }

    /// <summary>Distance from the body's side to the bottom of the side windows.</summary>
    public float Inset { get; init; } = 0.06f;

    /// <summary>How much farther inward the edge of the roof is than the bottom of the side windows.</summary>
    public float Lean { get; init; } = 0.17f;

    public float ScreenBulge { get; init; } = 0.03f;
    public float BackBulge { get; init; } = 0.03f;

    /// <summary>Size of the rounding between side and roof.</summary>
    public float Edge { get; init; } = 0.05f;

    public EndData Front { get; init; } = new(0.35f, 2.8f);
    public EndData Rear { get; init; } = new(0.30f, 3.2f);

    /// <summary>Widths of the roof pillars, as shares of the side's length: [front, rear at the bottom, rear at the roof].</summary>
    public float[] Posts { get; init; } = [0.03f, 0.14f, 0.10f];

    /// <summary>Whether the car has only a windshield and no roof.</summary>
    public bool IsOpen { get; init; }
    public Finish RoofFinish { get; init; }

    /// <summary>z of the pillars between side windows.</summary>
    public float[] MiddlePosts { get; init; } = [];
}

/// <summary>
/// An area with a different finish: lamps, grilles, vents, stripes. Its outline is convex. On a side, its points are [z, height]; on top,
/// [x, z]. On the front and rear, they are [distance from the middle, height], with the distance measured along the curved surface.
/// </summary>
public sealed record PatchData
{
    public required PatchPlace On { get; init; }
    public required Finish Finish { get; init; }
    public float[][] Outline { get; init; } = [];

    /// <summary>A circle instead of an outline: [across, up, radius].</summary>
    public float[]? Round { get; init; }

    /// <summary>How deep the area is sunk into the surface.</summary>
    public float Sink { get; init; }

    /// <summary>Number of strips across the area, in another finish.</summary>
    public int Bars { get; init; }
    public float BarWidth { get; init; } = 0.012f;
    public Finish BarFinish { get; init; } = Finish.Trim;
    public bool AreBarsUpright { get; init; }

    /// <summary>Number of round lights in a lamp of dark glass with a bright edge. 0 for a plain lamp.</summary>
    public int Eyes { get; init; }

    /// <summary>Width of the dark frame around the area.</summary>
    public float Frame { get; init; }
}

public enum PatchPlace
{
    Front,
    Rear,
    Side,
    Top,
}
