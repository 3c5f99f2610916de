using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The 3D scene as the window needs it: for each camera what it sees, in drawing order, and what the sun sees for its
/// shadows. <see cref="Prepare"/> works it out once per frame.
/// </summary>
public sealed class WorldPicture
{
    readonly DrawingState drawing;
    readonly List<Camera> cameras = [];
    readonly List<View> views = [];
    Piece[] pieces = [];
    int pieceCount;

    internal WorldPicture(DrawingState drawing) => this.drawing = drawing;

    /// <summary>In drawing order: first those with a texture of their own, each kind by depth.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;
    public View ViewOf(int camera) => views[camera];
    public Light? Sun { get; private set; }
    public SunShadow Shadow { get; } = new();

    public void Prepare()
    {
        GatherPieces();
        cameras.Clear();
        cameras.AddRange(drawing.Cameras);
        cameras.Sort(static (a, b) => a.Target != b.Target && (!a.Target || !b.Target) ? (a.Target ? -1 : 1) : a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Number.CompareTo(b.Number));
        while (views.Count < cameras.Count) views.Add(new());
        var all = pieces.AsSpan(0, pieceCount);
        for (var i = 0; i < cameras.Count; i++) views[i].Collect(all, cameras[i].View * cameras[i].Projection, cameras[i].Transform.Position, cameras[i].LayerMask, onlyCasters: false);

        Sun = null;
        foreach (var light in drawing.Lights)
            if (light.Kind == LightKind.Sun && (Sun is null || light.Number < Sun.Number)) Sun = light;
        Shadow.Prepare(all, Sun, MainCamera());
    }

    /// <summary>Shadows lie around what the player looks at: the lowest camera that draws to the window with perspective.</summary>
    Camera? MainCamera()
    {
        foreach (var camera in cameras)
            if (!camera.Target && camera.OrthographicSize <= 0f) return camera;
        return null;
    }

    void GatherPieces()
    {
        drawing.StaticPieces.Refresh();
        var still = drawing.StaticPieces.Pieces;
        var most = still.Length + drawing.Renderers.Count;
        if (pieces.Length < most) pieces = new Piece[most * 2];
        still.CopyTo(pieces);
        pieceCount = still.Length;
        foreach (var renderer in drawing.Renderers)
            if (renderer is MeshRenderer { Mesh: { IsDestroyed: false } mesh } one) pieces[pieceCount++] = Piece.Of(one, mesh);
    }
}
