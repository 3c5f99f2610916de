using System.Runtime.InteropServices;

namespace ZarnCharacter;

public sealed class SearchPointData
{
    public readonly List<SearchPoint> Points = [];

    public int Add(in SearchPoint point)
    {
        Points.Add(point);
        return Points.Count - 1;
    }

    public void Clear() => Points.Clear();

    public void WriteTo(SearchPointData other)
    {
        other.Points.Clear();
        other.Points.AddRange(Points);
    }

    /// <summary>Links neighboring places along a cover.</summary>
    public void LinkRight(int left, int right)
    {
        var points = CollectionsMarshal.AsSpan(Points);
        points[left].Right = right;
        points[right].Left = left;
    }
}
