using System.Numerics;

namespace ZarnCharacter;

/// <summary>Places that lie together: one is looked through before the next.</summary>
public sealed class SearchBlock(SearchPointData data)
{
    const float Allowance = 0.05f;

    public readonly SearchPointData Data = data;

    /// <summary>What is left to be looked at, and what isn't.</summary>
    public readonly List<int> Indices = [],
        InvestigatedIndices = [];
    public Vector3 Center { get; private set; }
    public Vector3 Sum { get; private set; }
    public int Index;

    public int Count => Indices.Count;
    public bool Empty => Indices.Count == 0;

    public SearchPoint Get(int index) => Data.Points[Indices[index]];

    public void Add(int index)
    {
        Indices.Add(index);
        Sum += Data.Points[index].Position;
        Center = Sum / (Indices.Count + InvestigatedIndices.Count);
    }

    public void Investigate(int index)
    {
        InvestigatedIndices.Add(Indices[index]);
        Indices.RemoveAt(index);
    }

    public void Clear()
    {
        Indices.Clear();
        InvestigatedIndices.Clear();
        (Center, Sum, Index) = (default, default, 0);
    }

    public void WriteTo(SearchBlock other)
    {
        other.Clear();
        other.Indices.AddRange(Indices);
        other.InvestigatedIndices.AddRange(InvestigatedIndices);
        (other.Center, other.Sum, other.Index) = (Center, Sum, Index);
    }

    /// <summary>Its middle is near, or one of its places with nothing between.</summary>
    public bool IsClose(Vector3 place, float threshold)
    {
        if (Empty)
            return false;
        if (Vector3.Distance(Center, place) <= threshold)
            return true;
        foreach (var index in Indices)
            if (
                Vector3.Distance(Data.Points[index].Position, place) <= threshold
                && !AIUtil.IsObstructed(Data.Points[index].Position, place, Allowance)
            )
                return true;
        return false;
    }
}
