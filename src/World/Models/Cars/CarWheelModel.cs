namespace ZarnWorld;

/// <summary>
/// The objects of one wheel. The model stands at the wheel's centre with its axle along x and holds rim, tyre and brake
/// disc; radius, width and rim size are measured from their bounds. The calliper is no child of it: it doesn't turn.
/// </summary>
public sealed class CarWheelModel
{
    public Transform Model { get; set; } = null!;
    public Transform Rim { get; set; } = null!;

    /// <summary>The spokes, near and from further away.</summary>
    public MeshRenderer[] Faces { get; set; } = [];
    public MeshRenderer RimEdge { get; set; } = null!;
    public Transform Tyre { get; set; } = null!;
    public MeshRenderer BrakeDisc { get; set; } = null!;
    public Transform Calliper { get; set; } = null!;
}
