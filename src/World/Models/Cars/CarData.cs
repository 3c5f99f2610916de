using System.Text.Json;
using System.Text.Json.Serialization;

namespace ZarnWorld;

/// <summary>
/// What a designer writes about a car: metres in the car's frame (x right, y up from the ground, z forward from the
/// middle between the axles). Lists of pairs are smooth lines of [z, value].
/// </summary>
public sealed record CarData
{
    public required string Name { get; init; }
    public required string Make { get; init; }

    /// <summary>What a passer-by would call it.</summary>
    public required string Kind { get; init; }

    /// <summary>The paint it is first seen in: "#RRGGBB".</summary>
    public string Paint { get; init; } = "#B0B4B8";
    public string Accent { get; init; } = "#15171A";
    public float Metallic { get; init; } = 0.35f;
    public string Calliper { get; init; } = "#3A3D40";

    public required float Wheelbase { get; init; }
    public required float FrontOverhang { get; init; }
    public required float RearOverhang { get; init; }
    public required WheelData Wheels { get; init; }

    // ---- The lower body ----

    public required float[][] HalfWidth { get; init; }

    /// <summary>Height of bonnet, waist and boot at the car's middle.</summary>
    public required float[][] Middle { get; init; }

    /// <summary>Height of the edge between side and top.</summary>
    public required float[][] Shoulder { get; init; }

    /// <summary>Height of the lower edge.</summary>
    public required float[][] Floor { get; init; }

    /// <summary>2 is a round bonnet, 6 a flat one with a quick edge.</summary>
    public float Crown { get; init; } = 2.6f;
    public required LevelData Levels { get; init; }
    public required EndData Nose { get; init; }
    public required EndData Tail { get; init; }

    /// <summary>How far the wings swell over the wheels: front, rear.</summary>
    public float[] Flare { get; init; } = [0.02f, 0.03f];

    /// <summary>A box on wheels: of the body only length and width count.</summary>
    public bool IsTrailer { get; init; }
    public CabinData? Cabin { get; init; }

    /// <summary>[front z, rear z] of each door of one side, the driver's first.</summary>
    public float[][] Doors { get; init; } = [];

    /// <summary>[rear edge's z, part of the width]; none without a bonnet.</summary>
    public float[] Bonnet { get; init; } = [];

    /// <summary>Where the seams of the boot lid or the tailgate are, from the middle, as shares of the half width.</summary>
    public float[] BootSeams { get; init; } = [0.76f];

    /// <summary>[height at the middle, height at the wheel arch] of the front bumper's upper edge.</summary>
    public float[] FrontBumper { get; init; } = [0.5f, 0.5f];
    public float[] RearBumper { get; init; } = [0.5f, 0.5f];

    /// <summary>Heights of the number plates: front, rear; 0 for none.</summary>
    public float[] Plates { get; init; } = [0.34f, 0.5f];

    /// <summary>Bare plastic round the wheels and along the sills: its width over the arch, its height over the lower edge.</summary>
    public float[] Cladding { get; init; } = [];
    public BedData? Bed { get; init; }

    /// <summary>Which rear wing it is sold with; 0 for none.</summary>
    public int Wing { get; init; }

    /// <summary>In place of it a wing that lies in the tail and comes out at speed.</summary>
    public MovingWingData? MovingWing { get; init; }
    public Extra[] Extras { get; init; } = [];
    public ExhaustData Exhaust { get; init; } = new();
    public SeatData Seats { get; init; } = new();

    /// <summary>Which of the rims it is sold with.</summary>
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

    /// <exception cref="FormatException">Names the car and what is wrong with its text.</exception>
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

    /// <summary>Inches.</summary>
    public required int Rim { get; init; }

    /// <summary>Between tyre and wheel arch.</summary>
    public float Gap { get; init; } = 0.045f;

    /// <summary>How far the tyres stand inside the body's side.</summary>
    public float Inset { get; init; } = 0.02f;

    /// <summary>2 is a round arch, 4 a square one.</summary>
    public float ArchSquareness { get; init; } = 2f;
}

/// <summary>The body's cross-section: at parts of its height, how far side, nose and tail stand in.</summary>
public sealed record LevelData
{
    public required float[] Height { get; init; }
    public required float[] Side { get; init; }
    public required float[] Nose { get; init; }
    public required float[] Tail { get; init; }
}

public sealed record ExhaustData
{
    /// <summary>Distance from the car's middle of each pipe on one side; none for an electric car.</summary>
    public float[] At { get; init; } = [0.5f];
    public float Radius { get; init; } = 0.035f;

    /// <summary>Over the body's lower edge at the rear.</summary>
    public float Height { get; init; } = 0.03f;
    public bool IsOneSided { get; init; }
}

/// <param name="Depth">From its front edge to its rear one.</param>
public sealed record MovingWingData(float Depth, Finish Finish);

/// <summary>Open, behind the cabin: z of its ends and height of its floor.</summary>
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
    /// <summary>z of the front seats' backs at their foot.</summary>
    public float Front { get; init; } = -0.35f;

    /// <summary>The same of the rear bench; 0 for none.</summary>
    public float Rear { get; init; }

    /// <summary>Height of the cushion.</summary>
    public float Height { get; init; } = 0.48f;
    public string Color { get; init; } = "#2B2826";
}

/// <summary>An end seen from above.</summary>
public sealed record EndData(float Length, float Squareness)
{
    /// <summary>How far the end has drawn back at a part of the half width.</summary>
    public float BackAt(float part) =>
        Length * (1f - MathF.Pow(1f - MathF.Pow(Math.Clamp(MathF.Abs(part), 0f, 1f), Squareness), 1f / Squareness));
}

public sealed record CabinData
{
    /// <summary>Front window in the middle: z of its lower and upper edge.</summary>
    public required float[] Screen { get; init; }

    /// <summary>Rear window in the middle: z of its lower and upper edge.</summary>
    public required float[] Back { get; init; }
    public required float[][] Roof { get; init; }

    /// <summary>From the body's side to the foot of the side windows.</summary>
    public float Inset { get; init; } = 0.06f;

    /// <summary>How much further in the roof's edge stands.</summary>
    public float Lean { get; init; } = 0.17f;
    public float ScreenBulge { get; init; } = 0.03f;
    public float BackBulge { get; init; } = 0.03f;

    /// <summary>Rounding between side and roof.</summary>
    public float Edge { get; init; } = 0.05f;
    public EndData Front { get; init; } = new(0.35f, 2.8f);
    public EndData Rear { get; init; } = new(0.30f, 3.2f);

    /// <summary>Widths of the roof's posts as parts of the side's length: front, rear at its foot, rear at the roof.</summary>
    public float[] Posts { get; init; } = [0.03f, 0.14f, 0.10f];

    /// <summary>Only the front window stands; the rest is open.</summary>
    public bool IsOpen { get; init; }
    public Finish RoofFinish { get; init; }

    /// <summary>z of the posts between side windows.</summary>
    public float[] MiddlePosts { get; init; } = [];
}

/// <summary>
/// An area of another finish: lamps, grilles, vents, stripes. On front and rear a corner is [metres from the middle
/// round the car, height], on a side [z, height], on top [x, z]. The outline is convex.
/// </summary>
public sealed record PatchData
{
    public required PatchPlace On { get; init; }
    public required Finish Finish { get; init; }
    public float[][] Outline { get; init; } = [];

    /// <summary>In place of an outline: [across, up, radius].</summary>
    public float[]? Round { get; init; }

    /// <summary>How deep it lies.</summary>
    public float Sink { get; init; }

    /// <summary>Strips of another finish across it.</summary>
    public int Bars { get; init; }
    public float BarWidth { get; init; } = 0.012f;
    public Finish BarFinish { get; init; } = Finish.Trim;
    public bool AreBarsUpright { get; init; }

    /// <summary>A lamp of dark glass, bright along its edge, with so many round lights behind it.</summary>
    public int Eyes { get; init; }

    /// <summary>Width of the dark frame round it.</summary>
    public float Frame { get; init; }
}

public enum PatchPlace
{
    Front,
    Rear,
    Side,
    Top,
}
