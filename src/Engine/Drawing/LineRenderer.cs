using System.Numerics;

namespace ZarnEngine;

/// <summary>Draws a ribbon that runs through points and always faces the camera.</summary>
public sealed class LineRenderer : Renderer
{
    [Runtime]
    RibbonPoint[] ribbon = [];

    public List<Vector3> Points { get; } = [];
    public bool UseWorldSpace { get; set; } = true;
    public float StartWidth { get; set; } = 0.1f;
    public float EndWidth { get; set; } = 0.1f;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White;
    public bool IsClosed { get; set; }

    public override Bounds LocalBounds => Around(Points);
    public override Bounds Bounds => UseWorldSpace ? LocalBounds : LocalBounds.Transformed(Transform.LocalToWorld);

    internal override void AddQuads(QuadStream quads)
    {
        if (ribbon.Length < Points.Count)
            ribbon = new RibbonPoint[Points.Count * 2];
        for (var i = 0; i < Points.Count; i++)
        {
            var along = i / MathF.Max(Points.Count - 1, 1);
            ribbon[i] = new(
                UseWorldSpace ? Points[i] : Transform.TransformPoint(Points[i]),
                StartWidth + (EndWidth - StartWidth) * along,
                Color.Lerp(StartColor, EndColor, along)
            );
        }
        Ribbon.Add(quads, ribbon.AsSpan(0, Points.Count), IsClosed, flat: null);
    }

    Bounds Around(List<Vector3> points)
    {
        if (points.Count == 0)
            return default;
        var box = new Bounds(points[0], default);
        foreach (var point in points)
            box.Encapsulate(point);
        return box with { Size = box.Size + new Vector3(MathF.Max(StartWidth, EndWidth)) };
    }
}
