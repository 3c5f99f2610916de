namespace Rigwork.AI;

/// <remarks>The path as a ribbon on the road, for a driver who wants to learn it: its colour tells where he comes too fast.</remarks>
public partial class VehicleAIPath
{
    public const string VisualizerName = "path_visualizer";

    /// <summary>Metres above the ribbon, so that neither hides the other.</summary>
    const float TrailHeight = 0.1f;

    /// <summary>Multiplies the speed at which a calm driver passes.</summary>
    public float visualizerSpeedMultiplier = 1f;

    /// <summary>Seconds for each point when the ribbon comes or goes; 0 is at once.</summary>
    public float visualizerShowHidePointDuration = 0.01f;
    public bool showVisualizerAtStart = true;

    /// <summary>Also while the settings have it off: nobody could know the way.</summary>
    public bool isVisualizedAlways;

    [Runtime]
    PathRibbon? ribbon;

    public bool IsShowingVisualizer => ribbon is { IsShown: true };

    /// <summary>None while the settings have it off, unless this path always has one.</summary>
    public void CreatePathVisualizer()
    {
        RemovePathVisualizer();
        if (!(Settings.useAIPathVisualizer || isVisualizedAlways) || !Settings.pathVisualizerMaterial)
            return;
        if (bezierCurves.Length == 0)
            throw new InvalidOperationException("Could not create visualizer. Path need to have at least one curve");
        if (spacedPoints.Length == 0)
            throw new InvalidOperationException("Could not create visualizer. Spaced points need to be generated first");
        ribbon = new(this, Settings.pathVisualizerMaterial, showVisualizerAtStart);
        DrawTrailLines();
    }

    /// <summary>Point by point, from the player's car on.</summary>
    public void ShowPathVisualizer() => ribbon?.Sweep(isShown: true);

    public void HidePathVisualizer() => ribbon?.Sweep(isShown: false);

    protected override void OnLateFrame()
    {
        if (Awaken && ribbon is not null && Manager.Alive()?.PlayerVehicle.Alive() is { } car)
            ribbon.Refresh(car);
    }

    void RemovePathVisualizer()
    {
        ribbon = null;
        // A copied path brings its original's along.
        if (Transform.Find(VisualizerName) is { } old)
            DestroyNow(old.SceneObject);
    }

    /// <summary>Lines that the path's first two children may carry: one on the ground, one above it.</summary>
    void DrawTrailLines()
    {
        for (var i = 0; i < Math.Min(Transform.ChildCount, 2); i++)
        {
            if (Transform.GetChild(i).GetComponent<LineRenderer>() is not { } line)
                continue;
            line.Points.Clear();
            foreach (var point in spacedPoints)
                line.Points.Add(point.Curve.position + Vector3.UnitY * (i * TrailHeight));
        }
    }
}
