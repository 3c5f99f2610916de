namespace ZarnStudios;

/// <summary>Where a <see cref="TutorialHint"/> is shown.</summary>
public enum HintPlace
{
    /// <summary>Next to the control that it explains, or at the lower edge if there is none.</summary>
    NearControl,

    /// <summary>At the lower edge beside the control, or at the upper edge if there is none. Leaves space for what the page shows.</summary>
    AtEdge,

    /// <summary>At the left edge, so that the road ahead stays visible. For hints while driving.</summary>
    BesideRoad,

    /// <summary>As low as possible, so that it doesn't cover enemies. For hints on foot.</summary>
    BesideMap,
}
