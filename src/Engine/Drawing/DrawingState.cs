namespace ZarnEngine;

/// <summary>What the window reads to draw a picture, and what it reports back.</summary>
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
    /// Multiplier for the width and height of the 3D picture. The window lowers it if drawing is too slow. Details are then visible only at
    /// closer range.
    /// </summary>
    public float WorldShare { get; set; } = 1f;

    public int QualityLevel { get; set; } = 2;

    /// <summary>Whether a real graphics card draws, rather than the processor.</summary>
    public bool HasCard { get; set; }

    public Surroundings Surroundings { get; } = new();

    /// <summary>Object that the player looks at all the time, such as the car. It keeps its details at every quality level.</summary>
    public Transform? Followed { get; set; }

    /// <summary>The active cameras, in no particular order.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    public IReadOnlyList<Light> Lights => lights;
    internal List<Renderer> Renderers => renderers;

    /// <summary>
    /// The active virtual cameras, in the order in which they were enabled. Shots of a <see cref="ClearShotCamera"/> aren't included.
    /// </summary>
    internal List<VirtualCamera> VirtualCameras { get; } = [];

    internal List<Occluders> Occluders { get; } = [];
    internal StaticPieces StaticPieces { get; } = new();

    /// <summary>Everything in view, ready for the window to draw.</summary>
    public WorldPicture World => field ??= new(this);

    internal bool Sees(Renderer renderer) => Sees(renderer.Bounds, renderer.SceneObject.Layer);

    /// <summary>Whether an active camera that shows the layer has this box in view. The box is in world space.</summary>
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

    /// <summary>All existing render textures, except for the window's own.</summary>
    public List<RenderTexture> RenderTextures { get; } = [];
}
