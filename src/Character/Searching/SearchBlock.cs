using System.Numerics;

namespace ZarnCharacter;

/// <summary>A group of places close to each other, which are searched together.</summary>
public sealed class SearchBlock(SearchPointData data)
{
    const float Allowance = 0.05f;

    public readonly SearchPointData Data = data;

    /// <summary>Places that haven't been searched yet.</summary>
    public readonly List<int> Indices = [];

    public readonly List<int> InvestigatedIndices = [];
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
        Center = default;
        Sum = default;
        Index = 0;
    }

    public void WriteTo(SearchBlock other)
    {
        other.Clear();
        other.Indices.AddRange(Indices);
        other.InvestigatedIndices.AddRange(InvestigatedIndices);
        other.Center = Center;
        other.Sum = Sum;
        other.Index = Index;
    }

    /// <summary>Whether a position is close to the block's center, or to one of its places with no obstacle in between.</summary>
    public bool IsClose(Vector3 position, float threshold)
    {
        if (Empty)
            return false;
        if (Vector3.Distance(Center, position) <= threshold)
            return true;
        foreach (var index in Indices)
            if (
                Vector3.Distance(Data.Points[index].Position, position) <= threshold
                && !AIUtil.IsObstructed(Data.Points[index].Position, position, Allowance)
            )
                return true;
        return false;
    }
}
