using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// All places in a level where a character could hide. They are generated again when covers or zones have been added or removed.
/// </summary>
public static class GlobalSearchCache
{
    /// <summary>Approximate distance between two places along a cover or in a zone, in meters.</summary>
    const float Spacing = 2.5f;

    /// <summary>Distance from the wall to the places along a cover, in meters.</summary>
    const float BeforeCover = 0.4f;

    /// <summary>Distance from which a place behind a cover is inspected, in meters.</summary>
    const float ApproachDistance = AISearchState.CoverOffset;

    const float MaxMoved = 1.5f;
    const float Height = 0.5f;
    const float Allowance = 0.2f;

    static readonly List<Component> seen = [];

    public static SearchPointData GeneratedPoints { get; } = new();
    public static List<SearchBlock> GeneratedBlocks { get; } = [];

    public static void Update()
    {
        if (IsUpToDate())
            return;
        seen.Clear();
        seen.AddRange(Cover.All);
        seen.AddRange(SearchZone.All);
        GeneratedPoints.Clear();
        GeneratedBlocks.Clear();
        foreach (var cover in Cover.All)
            AddBehind(cover);
        foreach (var zone in SearchZone.All)
            AddIn(zone);
        for (var i = 0; i < GeneratedPoints.Points.Count; i++)
        {
            var position = GeneratedPoints.Points[i].Position;
            var block = GeneratedBlocks.Find(one => one.IsClose(position, AISearchState.BlockThreshold));
            if (block is null)
                GeneratedBlocks.Add(block = new(GeneratedPoints) { Index = GeneratedBlocks.Count });
            block.Add(i);
        }
    }

    static bool IsUpToDate()
    {
        if (seen.Count != Cover.All.Count + SearchZone.All.Count)
            return false;
        for (var i = 0; i < seen.Count; i++)
            if (!ReferenceEquals(seen[i], i < Cover.All.Count ? Cover.All[i] : SearchZone.All[i - Cover.All.Count]))
                return false;
        return true;
    }

    /// <summary>Adds places along a cover, from its left end to its right.</summary>
    static void AddBehind(Cover cover)
    {
        var pointCount = Math.Max((int)MathF.Ceiling(cover.Width / Spacing), 1);
        var last = -1;
        for (var i = 0; i < pointCount; i++)
        {
            var along = ((i + 0.5f) / pointCount - 0.5f) * cover.Width;
            var position = cover.ClosestPointTo(cover.Transform.Position + cover.Right * along, 0f, -BeforeCover);
            if (!TryAdd(position, -cover.Forward, out var index))
            {
                last = -1;
                continue;
            }
            if (last >= 0)
                GeneratedPoints.LinkRight(last, index);
            last = index;
        }
    }

    static void AddIn(SearchZone zone)
    {
        var (wide, deep) = (Math.Max((int)(zone.Size.X / Spacing), 1), Math.Max((int)(zone.Size.Z / Spacing), 1));
        for (var x = 0; x < wide; x++)
        for (var z = 0; z < deep; z++)
            TryAdd(
                zone.Transform.TransformPoint(new(((x + 0.5f) / wide - 0.5f) * zone.Size.X, 0f, ((z + 0.5f) / deep - 0.5f) * zone.Size.Z)),
                default,
                out _
            );
    }

    /// <summary>Adds a place. Returns false if nobody can stand there.</summary>
    static bool TryAdd(Vector3 position, Vector3 normal, out int index)
    {
        index = -1;
        if (!Navigation.FindNearest(position, MaxMoved, out var ground))
            return false;
        var up = new Vector3(0f, Height, 0f);
        if (AIUtil.IsObstructed(position + up, ground + up, Allowance))
            return false;
        var approach = normal == default ? ground : AIUtil.GetClosestStandablePosition(ground + normal * ApproachDistance);
        index = GeneratedPoints.Add(
            new()
            {
                Position = ground,
                Normal = normal,
                HasNormal = normal != default,
                ApproachPosition = approach,
            }
        );
        return true;
    }
}
