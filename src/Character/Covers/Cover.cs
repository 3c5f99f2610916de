using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// A box that characters can hide behind. Its forward axis points from the character through the wall. Characters fire over low cover, and
/// around the corners of tall cover.
/// </summary>
public sealed partial class Cover : Component
{
    public const float TallThreshold = 1.2f;

    /// <summary>
    /// Cosine of the maximum angle between the cover's forward axis and the direction from a character to the wall. Up to this angle, the
    /// character counts as in front of the wall.
    /// </summary>
    const float FrontCosine = 0.95f;

    /// <summary>
    /// Looser version of <see cref="FrontCosine"/> for climbing, investigating, and characters that are in the cover or close to taking it.
    /// </summary>
    const float RelaxedFrontCosine = 0.85f;

    /// <summary>Distance to the wall, in meters, within which a character always counts as in front of it.</summary>
    const float Touching = 0.05f;

    static readonly List<Cover> all = [];

    /// <summary>Whether characters can use the left end as a corner.</summary>
    public bool OpenLeft = true;

    /// <summary>Whether characters can use the right end as a corner.</summary>
    public bool OpenRight = true;

    /// <summary>Maximum distance between the corners of adjacent covers, in meters.</summary>
    public float AdjacentDistance = 1f;

    [Runtime]
    readonly Dictionary<BaseActor, CoverUser> users = [];

    [Runtime]
    BoxCollider? box;

    [Runtime]
    bool isMeasured;

    /// <summary>Half the size of the box.</summary>
    [Runtime]
    Vector3 half;

    /// <summary>Center of the box.</summary>
    [Runtime]
    Vector3 middle;

    [Runtime]
    Vector3 forward;

    [Runtime]
    Vector3 right;

    [Runtime]
    float angle;

    [Runtime]
    Cover? leftAdjacent;

    [Runtime]
    Cover? rightAdjacent;

    /// <summary>All enabled covers.</summary>
    public static IReadOnlyList<Cover> All => all;

    /// <summary>Turns an object into a cover. The object's scale applies to the size.</summary>
    public static Cover Add(SceneObject holder, Vector3 size, Vector3 center = default)
    {
        holder.Layer = Layers.Covers;
        holder.AddComponent<BoxCollider>(b =>
        {
            b.Size = size;
            b.Center = center;
            b.IsTrigger = true;
            b.IsMarker = true;
        });
        return holder.AddComponent<Cover>();
    }

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled() => all.Remove(this);

    protected override void OnStart() => FindNeighbors();

    // ---- Shape (measured once: covers never move) ----

    void Measure()
    {
        if (isMeasured)
            return;
        box = GetComponent<BoxCollider>() ?? throw new InvalidOperationException($"{Name}: a cover needs a box collider.");
        (half, middle) = (box.Size * Vector3.Abs(Transform.LossyScale) / 2f, Transform.TransformPoint(box.Center));
        forward = Transform.Forward;
        right = Transform.Right;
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

    /// <summary>Direction that a character at the wall faces, in degrees to the right of the world's forward axis.</summary>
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

    /// <summary>Whether a cover of this height counts as tall. Allows for rounding errors.</summary>
    public bool CheckTall(float height) => height >= TallThreshold - 1e-4f;

    /// <summary>Returns the middle of the left end, at a height in world space.</summary>
    /// <param name="offset">Distance beyond the end, in meters.</param>
    public Vector3 LeftCorner(float height, float offset = 0f) => Corner(-1f, height, offset);

    public Vector3 RightCorner(float height, float offset = 0f) => Corner(1f, height, offset);

    Vector3 Corner(float side, float height, float offset)
    {
        Measure();
        return (middle + right * (side * (half.X + offset))) with { Y = height };
    }

    /// <summary>Returns the closest point on the ground along the side where characters hide.</summary>
    /// <param name="sideMargin">Distance kept to both ends, in meters.</param>
    /// <param name="offset">Distance from the surface, in meters. Negative values are in front of the wall.</param>
    public Vector3 ClosestPointTo(Vector3 position, float sideMargin, float offset = 0f)
    {
        Measure();
        var maxOffset = MathF.Max(half.X - sideMargin, 0f);
        var along = Math.Clamp(Vector3.Dot(position - middle, right), -maxOffset, maxOffset);
        return (middle + right * along + forward * (offset - half.Z)) with { Y = Bottom };
    }

    /// <summary>Whether a position is in front of the side where characters hide, instead of past one of its ends.</summary>
    public bool IsInFront(Vector3 position, bool isRelaxed = false)
    {
        var offset = (ClosestPointTo(position, 0f) - position) with { Y = 0f };
        return offset.LengthSquared() < Touching * Touching
            || Vector3.Dot(Vector3.Normalize(offset), forward) >= (isRelaxed ? RelaxedFrontCosine : FrontCosine);
    }

    /// <summary>Horizontal distance from a position to the side where characters hide, in meters.</summary>
    public float DistanceTo(Vector3 position) => ((ClosestPointTo(position, 0f) - position) with { Y = 0f }).Length();

    // ---- Directions, in degrees in world space ----

    public bool IsLeft(float direction, float margin = 0f) => Turn(direction) is var turn && turn >= margin && turn <= 180f - margin;

    public bool IsRight(float direction, float margin = 0f) => Turn(direction) is var turn && turn >= margin - 180f && turn <= -margin;

    /// <summary>Whether a direction leads through the wall.</summary>
    /// <param name="field">Full angle of the sector that counts as the front, in degrees.</param>
    public bool IsFront(float direction, float field = 180f) => MathF.Abs(Turn(direction)) <= field / 2f;

    public bool IsBack(float direction, float field = 180f) => MathF.Abs(Turn(direction)) >= 180f - field / 2f;

    float Turn(float direction) => Util.AngleBetween(direction, Angle);

    // ---- Corners ----

    public bool IsByLeftCorner(Vector3 position, float distance) => OffsetAlongWall(position) <= distance - half.X;

    public bool IsByRightCorner(Vector3 position, float distance) => OffsetAlongWall(position) >= half.X - distance;

    /// <summary>Distance along the wall from its middle, in meters, positive to the right.</summary>
    float OffsetAlongWall(Vector3 position)
    {
        Measure();
        return Vector3.Dot(position - middle, right);
    }

    public Vector3 ClosestCornerTo(Vector3 position, float offset = 0f) =>
        OffsetAlongWall(position) < 0f ? LeftCorner(position.Y, offset) : RightCorner(position.Y, offset);

    /// <summary>Returns the corner that is closest to the segment from a to b.</summary>
    public Vector3 ClosestCornerToSegment(Vector3 a, Vector3 b, float offset = 0f)
    {
        var (leftCorner, rightCorner) = (LeftCorner(a.Y, offset), RightCorner(a.Y, offset));
        return DistanceTo(leftCorner) < DistanceTo(rightCorner) ? leftCorner : rightCorner;

        float DistanceTo(Vector3 corner) => Vector3.Distance(Util.FindClosestToPath(a, b, corner), corner);
    }

    /// <summary>Returns the point on the top edge that a character grabs when it climbs from this position.</summary>
    public Vector3 GetClimbAt(Vector3 position) => ClosestPointTo(position, 0f) with { Y = Top };

    // ---- Characters at this cover ----

    public IReadOnlyCollection<CoverUser> Users => users.Values;
    internal Dictionary<BaseActor, CoverUser>.ValueCollection UserValues => users.Values;

    public void RegisterUser(BaseActor actor, Vector3 position) => users[actor] = new(actor, position);

    public void UnregisterUser(BaseActor actor) => users.Remove(actor);

    // ---- Searches (there are few covers, so checking them all is cheaper than a physics query) ----

    /// <summary>Whether the box touches a sphere.</summary>
    internal bool Touches(Vector3 point, float radius)
    {
        Measure();
        var offset = point - middle;
        var (x, y, z) = (
            Beyond(Vector3.Dot(offset, right), half.X),
            Beyond(offset.Y, half.Y),
            Beyond(Vector3.Dot(offset, forward), half.Z)
        );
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

    /// <summary>Finds a cover that a character moving in this direction can climb.</summary>
    /// <param name="angle">Direction in world space, in degrees.</param>
    /// <param name="distance">Maximum distance to the cover, in meters.</param>
    public static Cover? FindClimbable(Vector3 position, float angle, float distance)
    {
        const float Field = 90f;
        const float SameFloor = 0.4f;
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

    /// <summary>Stores the covers within the radius in a buffer, in no particular order, and returns their number.</summary>
    public static int Find(Vector3 position, float radius, Span<Cover?> found)
    {
        var count = 0;
        foreach (var cover in all)
            if (count < found.Length && cover.Touches(position, radius))
                found[count++] = cover;
        return count;
    }
}
