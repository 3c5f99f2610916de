namespace ZarnEngine;

/// <summary>What the window reads to draw a picture, and what it tells back.</summary>
public sealed class DrawingState
{
    readonly List<Camera> cameras = [];
    readonly List<Light> lights = [];
    readonly List<Renderer> renderers = [];

    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 720;
    public int FrameLimit { get; set; } = 60;
    public bool VerticalSync { get; set; } = true;
    public bool IsFullScreen { get; set; }
    public float RenderScale { get; set; } = 1f;

    /// <summary>
    /// The share of each side of that picture that is drawn; the window makes it smaller where the renderer
    /// is too slow. Details then show from nearer on.
    /// </summary>
    public float WorldShare { get; set; } = 1f;
    public int QualityLevel { get; set; } = 2;

    /// <summary>A real graphics card draws, not the processor.</summary>
    public bool HasCard { get; set; }
    public Surroundings Surroundings { get; } = new();

    /// <summary>What the player looks at all the time, by its place: it keeps its details at every quality.</summary>
    public Transform? Followed { get; set; }

    /// <summary>The active ones, in no order.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;
    public IReadOnlyList<Light> Lights => lights;
    internal List<Renderer> Renderers => renderers;

    /// <summary>In the order in which they were switched on.</summary>
    internal List<VirtualCamera> VirtualCameras { get; } = [];
    internal List<ClosedBoxes> ClosedBoxes { get; } = [];
    internal StaticPieces StaticPieces { get; } = new();

    /// <summary>For the window: everything in sight, ready to be drawn.</summary>
    public WorldPicture World => field ??= new(this);

    internal bool Sees(Renderer renderer) => Sees(renderer.Bounds, renderer.SceneObject.Layer);

    /// <summary>Something of a layer within this box, in the world, lies in the view of an active camera.</summary>
    public bool Sees(in Bounds bounds, int layer)
    {
        foreach (var camera in cameras)
            if ((camera.LayerMask & 1 << layer) != 0 && new Frustum(camera.View * camera.Projection).Touches(bounds))
                return true;
        return false;
    }

    internal void Add(Camera camera) => cameras.Add(camera);

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Light light) => lights.Add(light);

    internal void Remove(Light light) => lights.Remove(light);

    internal void Add(Renderer renderer)
    {
        renderer.PlaceInList = renderers.Count;
        renderers.Add(renderer);
    }

    internal void Remove(Renderer renderer)
    {
        var last = renderers[^1];
        renderers[last.PlaceInList = renderer.PlaceInList] = last;
        renderers.RemoveAt(renderers.Count - 1);
    }

    /// <summary>All that exist; the window's own targets aren't among them.</summary>
    public List<RenderTexture> RenderTextures { get; } = [];
}
