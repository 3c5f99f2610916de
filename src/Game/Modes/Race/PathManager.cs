using Rigwork.AI;

namespace ZarnStudios;

/// <summary>The track of the current race as a closed line, to measure places on.</summary>
public sealed partial class PathManager : Component
{
    public static PathManager? Instance;

    public VehicleAIPath? AIPath;

    protected override void OnCreated() => Instance = this;
}
