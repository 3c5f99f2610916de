namespace ZarnWorld;

/// <summary>
/// The objects of one wheel. <see cref="Model"/> is at the wheel's center, with the axle along x, and holds rim, tire and brake disc.
/// Radius, width and rim size are measured from their bounds. The caliper isn't its child, since it doesn't turn.
/// </summary>
public sealed class CarWheelModel
{
    public Transform Model { get; set; } = null!;
    public Transform Rim { get; set; } = null!;

    /// <summary>The spokes: a detailed mesh, and a simplified one for the distance.</summary>
    public MeshRenderer[] Faces { get; set; } = [];

    public MeshRenderer RimEdge { get; set; } = null!;
    public Transform Tire { get; set; } = null!;
    public MeshRenderer BrakeDisc { get; set; } = null!;
    public Transform Caliper { get; set; } = null!;
}
