namespace ZarnEngine;

/// <summary>A place to look from. A <see cref="CameraDriver"/> takes its camera there. This one stands where its object stands.</summary>
[CallOrder(50)]
public class VirtualCamera : Component
{
    [Runtime] static readonly List<VirtualCamera> enabled = [];

    public int Priority { get; set; }
    public int Channel { get; set; }
    /// <summary>Vertical, degrees.</summary>
    public float FieldOfView { get; set; } = 60f;
    /// <summary>Moves along with it.</summary>
    public Transform? Follow { get; set; }
    /// <summary>Turns towards it.</summary>
    public Transform? LookAt { get; set; }

    protected internal override void OnEnabled() => enabled.Add(this);
    protected internal override void OnDisabled() => enabled.Remove(this);

    internal static VirtualCamera? Choose(int channel)
    {
        VirtualCamera? best = null;
        foreach (var one in enabled)
            if (one.Channel == channel && (best is null || one.Priority >= best.Priority)) best = one;
        return best;
    }
}
