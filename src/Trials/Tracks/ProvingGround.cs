/*
 * Defines the lap, the skid pad, and its access road as lists of points, turns them into road
 * lines, and builds the whole scene from them. Build creates the terrain on first use, then the
 * roads, plants, landmarks, and obstacles. Start gives the place where a car begins, and is
 * derived from the same distance as the painted start line. Static fields depend on each other in
 * the order in which they are written, so a line must stay below its points.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A test track of two and a half kilometers with one of everything: a straight, a fast climb, a crest with two quick bends, a hairpin, a
/// downhill slalom, and a banked curve. The infield has a skid pad, a steep slope, and a jump.
/// </summary>
public static partial class ProvingGround
{
    /// <summary>
    /// Points run in driving order, and the last one joins the first. Arguments are x, z, and
    /// height. Bank is positive in right bends and negative in left ones, so it must change sign if
    /// a bend is reversed.
    /// </summary>
    static readonly RoadPoint[] LapPoints =
    [
        // Without the first two points, the straight would begin with a curve.
        new(0f, -235f) { Width = 14f, LeftBarrier = RoadBarrier.Rail },
        new(0f, -160f) { Width = 14f, LeftBarrier = RoadBarrier.Rail },
        new(0f, -20f) { Width = 14f, LeftBarrier = RoadBarrier.Rail },
        new(0f, 150f)
        {
            Width = 14f,
            LeftGround = Ground.Gravel,
            LeftBarrier = RoadBarrier.Tires,
        },
        new(28f, 252f, 1f)
        {
            Width = 13f,
            Bank = 4f,
            LeftGround = Ground.Gravel,
            LeftBarrier = RoadBarrier.Tires,
        },
        new(118f, 310f, 4f) { Width = 12f },
        new(225f, 292f, 9f) { RightBarrier = RoadBarrier.Rail },
        new(320f, 236f, 14f) { LeftGround = Ground.Sand },
        new(415f, 240f, 12f)
        {
            Bank = 2f,
            LeftGround = Ground.Sand,
            LeftBarrier = RoadBarrier.Tires,
        },
        new(492f, 178f, 9f) { Bank = 4f },
        new(520f, 82f, 6f) { LeftGround = Ground.Gravel },
        // The hairpin
        new(521f, 0f, 4.5f)
        {
            Width = 12f,
            LeftGround = Ground.Gravel,
            LeftBarrier = RoadBarrier.Tires,
        },
        new(505f, -34f, 4.2f)
        {
            Width = 13f,
            LeftGround = Ground.Gravel,
            LeftBarrier = RoadBarrier.Tires,
        },
        new(477f, -34f, 4.2f) { Width = 13f, LeftGround = Ground.Gravel },
        new(460f, 0f, 4.5f) { Width = 12f },
        new(448f, 78f, 6f) { RightGround = Ground.Sand },
        new(398f, 142f, 7f) { Bank = -4f, RightGround = Ground.Sand },
        new(330f, 118f, 6f) { Bank = -3f },
        new(316f, 30f, 4f),
        new(346f, -60f, 2f) { Bank = 2f, LeftGround = Ground.Sand },
        new(330f, -160f, 1f),
        // Banked curve: a skilled driver can take it flat out.
        new(300f, -250f)
        {
            Width = 13f,
            Bank = 9f,
            LeftBarrier = RoadBarrier.Wall,
        },
        new(225f, -318f)
        {
            Width = 14f,
            Bank = 12f,
            LeftBarrier = RoadBarrier.Wall,
        },
        new(125f, -345f)
        {
            Width = 14f,
            Bank = 8f,
            LeftBarrier = RoadBarrier.Wall,
        },
        new(48f, -326f)
        {
            Width = 14f,
            Bank = 6f,
            LeftGround = Ground.Gravel,
            LeftBarrier = RoadBarrier.Tires,
        },
        new(8f, -283f)
        {
            Width = 14f,
            Bank = 2f,
            LeftGround = Ground.Gravel,
            LeftBarrier = RoadBarrier.Tires,
        },
    ];

    /// <summary>
    /// The pad is 96 m wide up to z = -60 and narrows to 56 m by z = -30, leaving x = 127 to 183
    /// for the slope and the jump.
    /// </summary>
    static readonly RoadPoint[] SkidPad =
    [
        new(155f, -170f) { Width = 96f, Surface = Ground.Concrete },
        new(155f, -60f) { Width = 96f, Surface = Ground.Concrete },
        new(155f, -30f) { Width = 56f, Surface = Ground.Concrete },
        new(155f, 170f) { Width = 56f, Surface = Ground.Concrete },
    ];

    /// <summary>
    /// Both ends overlap their neighbors, so no gap remains: x = 5 lies within the lap's edge at 7,
    /// and x = 112 within the pad's edge at 107.
    /// </summary>
    static readonly RoadPoint[] SkidPadAccess =
    [
        new(5f, -140f) { Width = 9f },
        new(60f, -120f) { Width = 9f },
        new(112f, -115f) { Width = 9f },
    ];

    /// <summary>
    /// Copies each point with IsTrack set, so LapPoints itself stays unchanged.
    /// </summary>
    public static RoadLine Line { get; } = new([.. LapPoints.Select(static p => p with { IsTrack = true })], isClosed: true);

    /// <summary>Distance from the first point to the start line, in meters.</summary>
    const float StartLineAt = 92f;

    /// <summary>Start position behind the start line, facing along the road.</summary>
    public static (Vector3 Position, Quaternion Rotation) Start
    {
        get
        {
            // 92 - 12 = 80 m after the first point. The position is raised by 0.2 m below, so that
            // a car doesn't start inside the road.
            var at = Line.AtDistance(StartLineAt - 12f);
            return (at.Position + new Vector3(0f, 0.2f, 0f), Rotations.Look(at.Forward));
        }
    }

    static readonly RoadLine SkidPadLine = new(SkidPad, isClosed: false);
    static readonly RoadLine AccessLine = new(SkidPadAccess, isClosed: false);
    static readonly Bounds Area = new(new(260f, 0f, -20f), new(1100f, 0f, 1100f));
    /// <summary>
    /// Lazy, because Plots reads fields from the other part of this class, and C# doesn't define
    /// which part's static fields are set first. By the first call of Build, all are set.
    /// </summary>
    static readonly Lazy<Terrain> Land = new(static () => new Terrain(Area, 20f, Plots, Line, SkidPadLine, AccessLine));

    public static void Build()
    {
        var terrain = Land.Value;
        terrain.Build();
        // The lap's transform becomes the parent of the bend signs and verges, so the road must be
        // built before them.
        var lap = RoadBuilder.Build("Round", Line, terrain).Transform;
        RoadFurniture.AnnounceBends(Line, terrain, lap);
        RoadBuilder.Build("Plate", SkidPadLine, terrain);
        RoadBuilder.Build("Way to the plate", AccessLine, terrain);

        // Plots are reserved, so that plants don't grow where PlaceLandmarks puts buildings next.
        Scatter.Plant(terrain, Area, 0.7f, reservedAreas: Plots);
        PlaceLandmarks(terrain, new SceneObject("Landmarks").Transform);
        Undergrowth.SowVerges(terrain, Line, lap);

        // Both rings share a center on the wide part. Even 40 m to each side, x = 115 to 195 and z
        // = -152 to -72 stay on the pad.
        TrackFurniture.Ring(new(155f, 0.012f, -112f), 20f);
        TrackFurniture.Ring(new(155f, 0.012f, -112f), 40f);
        // At 15 degrees, a height of 3.2 m takes a ramp about 12 m long.
        TrackFurniture.Slope("Slope of 15 degrees", new(140f, 0f, 10f), width: 9f, degrees: 15f, height: 3.2f, top: 9f, hasRampDown: true);
        // With no flat top and no ramp down, cars leave the ground at the upper edge, after about
        // 9 m of ramp.
        TrackFurniture.Slope("Jump", new(168f, 0f, 10f), width: 8f, degrees: 8f, height: 1.3f, top: 0f, hasRampDown: false);
        TrackFurniture.StartLine(Line, StartLineAt);
    }
}
