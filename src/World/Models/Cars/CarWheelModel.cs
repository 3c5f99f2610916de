namespace ZarnWorld;

/// <summary>
/// The objects of one wheel. <see cref="Model"/> is at the wheel's center, with the axle along x, and holds rim, tire and brake disc, whose
/// bounds give the wheel's size. The caliper is separate, since it doesn't turn.
/// </summary>
public sealed class CarWheelModel
{
    public Transform Model { get; set; } = null!;
    public Transform Rim { get; set; } = null!;

    /// <summary>The spokes: a detailed mesh for short distances, and a simplified one for medium distances.</summary>
    public MeshRenderer[] Faces { get; set; } = [];

    public MeshRenderer RimEdge { get; set; } = null!;
    public Transform Tire { get; set; } = null!;
    public MeshRenderer BrakeDisc { get; set; } = null!;
    public Transform Caliper { get; set; } = null!;
}
