namespace ZarnWorld;

/// <summary>
/// The triangles that meet at each vertex of a skin. Code that changes the skin's triangles must update this object, too.
/// </summary>
sealed class SkinNeighbors
{
    readonly Skin skin;
    readonly List<int>[] around;

    public SkinNeighbors(Skin skin)
    {
        this.skin = skin;
        around = new List<int>[skin.Vertices.Count];
        for (var i = 0; i < around.Length; i++)
            around[i] = new(8);
        for (var i = 0; i < skin.Triangles.Count; i++)
        {
            var t = skin.Triangles[i];
            around[t.A].Add(i);
            around[t.B].Add(i);
            around[t.C].Add(i);
        }
    }

    public int Length => around.Length;
    public List<int> this[int vertex] => around[vertex];

    /// <summary>Returns the triangle on the other side of an edge, or −1 at the skin's border.</summary>
    public int Across(int triangle, int a, int b)
    {
        foreach (var t in around[a])
            if (t != triangle && skin.Triangles[t].Has(b))
                return t;
        return -1;
    }

    public bool AreJoined(int a, int b) => Across(-1, a, b) >= 0;

    public bool ShareTriangle(int a, int b, int c)
    {
        foreach (var t in around[a])
            if (skin.Triangles[t].Has(b) && skin.Triangles[t].Has(c))
                return true;
        return false;
    }
}
