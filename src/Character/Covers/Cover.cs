using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// A box that somebody can hide behind. Its forward points from where he stands through the wall. Low ones he fires over, tall ones
/// he fires round a corner of.
/// </summary>
public sealed partial class Cover : Component
{
    public const float TallThreshold = 1.2f;

    /// <summary>Cosines of the angle within which somebody stands before the cover.</summary>
    const float FrontCosine = 0.95f,
        RelaxedFrontCosine = 0.85f;

    /// <summary>Metres from the wall within which every direction counts.</summary>
    const float Touching = 0.05f;

    static readonly List<Cover> all = [];

    /// <summary>An end where one can look round the corner.</summary>
    public bool OpenLeft = true,
        OpenRight = true;

    /// <summary>Metres between this one's corner and that of a neighbour, at the most.</summary>
    public float AdjacentDistance = 1f;

    [Runtime]
    readonly Dictionary<BaseActor, CoverUser> users = [];

    [Runtime]
    BoxCollider? box;

    [Runtime]
    bool isMeasured;

    /// <summary>Half of the box, and its middle.</summary>
    [Runtime]
    Vector3 half,
        middle,
        forward,
        right;

    [Runtime]
    float angle;

    [Runtime]
    Cover? leftAdjacent,
        rightAdjacent;

    /// <summary>Those that are switched on.</summary>
    public static IReadOnlyList<Cover> All => all;

    /// <summary>A block that everybody can hide behind, of the size that the object's scale leaves it.</summary>
    public static Cover Add(SceneObject holder, Vector3 size, Vector3 centre = default)
    {
        holder.Layer = Layers.Covers;
        holder.AddComponent<BoxCollider>(b => (b.Size, b.Centre, b.IsTrigger, b.IsMarker) = (size, centre, true, true));
        return holder.AddComponent<Cover>();
    }

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled() => all.Remove(this);

    protected override void OnStart() => FindNeighbours();

    // ---- Its shape; it never moves ----

    void Measure()
    {
        if (isMeasured)
            return;
        box = GetComponent<BoxCollider>() ?? throw new InvalidOperationException($"{Name}: a cover needs a box collider.");
        (half, middle) = (box.Size * Vector3.Abs(Transform.LossyScale) / 2f, Transform.TransformPoint(box.Centre));
        (forward, right) = (Transform.Forward, Transform.Right);
        angle = MathF.Atan2(forward.X, forward.Z) * (180f / MathF.PI);
        isMeasured = true;
    }

    public Vector3 Forward
    {
        get
        {
            Measure();
            return forward;
        }
    }
    public Vector3 Right
    {
        get
        {
            Measure();
            return right;
        }
    }
    public Vector3 Left => -Right;

    /// <summary>Degrees to the right of the world's forward: who stands at the wall faces this way.</summary>
    public float Angle
    {
        get
        {
            Measure();
            return angle;
        }
    }
    public float Top
    {
        get
        {
            Measure();
            return middle.Y + half.Y;
        }
    }
    public float Bottom
    {
        get
        {
            Measure();
            return middle.Y - half.Y;
        }
    }
    public float Width
    {
        get
        {
            Measure();
            return half.X * 2f;
        }
    }
    public float Height
    {
        get
        {
            Measure();
            return half.Y * 2f;
        }
    }
    public float Depth
    {
        get
        {
            Measure();
            return half.Z * 2f;
        }
    }
    public bool IsTall => CheckTall(Height);

    /// <summary>Sizes are made of sums, so a hair's breadth doesn't count.</summary>
    public bool CheckTall(float height) => height >= TallThreshold - 1e-4f;

    /// <summary>The middle of an end at this height of the world, so far beyond it.</summary>
    public Vector3 LeftCorner(float height, float offset = 0f) => Corner(-1f, height, offset);

    public Vector3 RightCorner(float height, float offset = 0f) => Corner(1f, height, offset);

    Vector3 Corner(float side, float height, float offset)
    {
        Measure();
        return (middle + right * (side * (half.X + offset))) with { Y = height };
    }

    /// <summary>On the ground before the face that somebody hides at.</summary>
    /// <param name="sideMargin">Metres that are kept to both ends.</param>
    /// <param name="offset">Metres along the forward: negative ones lie before the wall.</param>
    public Vector3 ClosestPointTo(Vector3 position, float sideMargin, float offset = 0f)
    {
        Measure();
        var most = MathF.Max(half.X - sideMargin, 0f);
        var along = Math.Clamp(Vector3.Dot(position - middle, right), -most, most);
        return (middle + right * along + forward * (offset - half.Z)) with { Y = Bottom };
    }

    /// <summary>He stands before the face that one hides at, not beside its ends.</summary>
    public bool IsInFront(Vector3 position, bool isRelaxed = false)
    {
        var way = (ClosestPointTo(position, 0f) - position) with { Y = 0f };
        return way.LengthSquared() < Touching * Touching
            || Vector3.Dot(Vector3.Normalize(way), forward) >= (isRelaxed ? RelaxedFrontCosine : FrontCosine);
    }

    /// <summary>Metres from a place to the face, on the ground.</summary>
    public float DistanceTo(Vector3 position) => ((ClosestPointTo(position, 0f) - position) with { Y = 0f }).Length();

    // ---- Directions, in degrees of the world ----

    public bool IsLeft(float direction, float margin = 0f) => Turn(direction) is var turn && turn >= margin && turn <= 180f - margin;

    public bool IsRight(float direction, float margin = 0f) => Turn(direction) is var turn && turn >= margin - 180f && turn <= -margin;

    /// <summary>Through the wall, within a field that is so wide.</summary>
    public bool IsFront(float direction, float field = 180f) => MathF.Abs(Turn(direction)) <= field / 2f;

    public bool IsBack(float direction, float field = 180f) => MathF.Abs(Turn(direction)) >= 180f - field / 2f;

    float Turn(float direction) => Util.AngleBetween(direction, Angle);

    // ---- Corners ----

    public bool IsByLeftCorner(Vector3 position, float distance) => AlongTo(position) <= distance - half.X;

    public bool IsByRightCorner(Vector3 position, float distance) => AlongTo(position) >= half.X - distance;

    /// <summary>Metres from the middle to the right.</summary>
    float AlongTo(Vector3 position)
    {
        Measure();
        return Vector3.Dot(position - middle, right);
    }

    public Vector3 ClosestCornerTo(Vector3 position, float offset = 0f) =>
        AlongTo(position) < 0f ? LeftCorner(position.Y, offset) : RightCorner(position.Y, offset);

    /// <summary>The corner that a way passes nearest to.</summary>
    public Vector3 ClosestCornerToSegment(Vector3 a, Vector3 b, float offset = 0f)
    {
        var (left, rightOne) = (LeftCorner(a.Y, offset), RightCorner(a.Y, offset));
        return DistanceTo(left) < DistanceTo(rightOne) ? left : rightOne;

        float DistanceTo(Vector3 corner) => Vector3.Distance(Util.FindClosestToPath(a, b, corner), corner);
    }

    /// <summary>Where hands reach the top who climb from here.</summary>
    public Vector3 GetClimbAt(Vector3 position) => ClosestPointTo(position, 0f) with { Y = Top };

    // ---- Who hides here ----

    public IReadOnlyCollection<CoverUser> Users => users.Values;
    internal Dictionary<BaseActor, CoverUser>.ValueCollection UserValues => users.Values;

    public void RegisterUser(BaseActor actor, Vector3 position) => users[actor] = new(actor, position);

    public void UnregisterUser(BaseActor actor) => users.Remove(actor);

    // ---- Searches: there are few covers, so a list beats a question to the physics ----

    /// <summary>Its box touches a sphere round the point.</summary>
    internal bool Touches(Vector3 point, float radius)
    {
        Measure();
        var way = point - middle;
        var (x, y, z) = (Beyond(Vector3.Dot(way, right), half.X), Beyond(way.Y, half.Y), Beyond(Vector3.Dot(way, forward), half.Z));
        return x * x + y * y + z * z <= radius * radius;

        static float Beyond(float along, float half) => MathF.Max(MathF.Abs(along) - half, 0f);
    }

    public static Cover? FindAt(Vector3 position, float radius)
    {
        foreach (var cover in all)
            if (cover.Touches(position, radius))
                return cover;
        return null;
    }

    /// <summary>The wall that somebody goes against, at most so far before him.</summary>
    /// <param name="angle">Degrees of the world.</param>
    public static Cover? FindClimbable(Vector3 position, float angle, float distance)
    {
        const float Field = 90f,
            SameFloor = 0.4f;
        foreach (var cover in all)
            if (
                cover.Touches(position, distance)
                && cover.IsFront(angle, Field)
                && MathF.Abs(cover.Bottom - position.Y) < SameFloor
                && cover.IsInFront(position, isRelaxed: true)
            )
                return cover;
        return null;
    }

    /// <summary>Fills the list with those within the radius, in no order.</summary>
    public static int Find(Vector3 position, float radius, Span<Cover?> found)
    {
        var count = 0;
        foreach (var cover in all)
            if (count < found.Length && cover.Touches(position, radius))
                found[count++] = cover;
        return count;
    }
}
