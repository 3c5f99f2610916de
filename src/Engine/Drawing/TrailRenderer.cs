namespace ZarnEngine;

/// <summary>A ribbon that the moving object leaves behind.</summary>
public sealed class TrailRenderer : Renderer
{
    /// <summary>Seconds that a point stays.</summary>
    public float Lifetime { get; set; } = 5f;
    public float StartWidth { get; set; } = 0.1f;
    public float EndWidth { get; set; } = 0.1f;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = new(1f, 1f, 1f, 0f);
    public float MinVertexDistance { get; set; } = 0.1f;
    public bool IsEmitting { get; set; } = true;
    public void Clear() { }
}
