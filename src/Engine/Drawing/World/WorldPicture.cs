using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The 3D scene as the window needs it: what each camera sees, in drawing order, and what the sun sees for its shadows.
/// <see cref="Prepare"/> updates it once per frame.
/// </summary>
public sealed class WorldPicture
{
    readonly DrawingState drawing;
    readonly List<Camera> cameras = [];
    readonly List<View> views = [];
    readonly List<Renderer> others = [];
    readonly WorldPieces pieces = new();

    internal WorldPicture(DrawingState drawing) => this.drawing = drawing;

    /// <summary>
    /// Cameras in drawing order: first those that draw to a texture, then the others, each by depth. Cameras whose picture would be covered
    /// are left out.
    /// </summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    public View ViewOf(int camera) => views[camera];

    /// <summary>
    /// The perspective camera with the lowest depth that draws to the window. The shadow maps cover the area in front of it.
    /// </summary>
    public Camera? Main { get; private set; }

    public Light? Sun { get; private set; }

    /// <summary>Effects of the main camera while they are visible.</summary>
    public PictureEffects? Effects { get; private set; }

    public SunShadow Shadow { get; } = new();
    public LocalLights Lights { get; } = new();

    /// <summary>Number of meshes that could be visible from anywhere. A mesh may occur more than once.</summary>
    public int MeshCount => pieces.Count;

    /// <summary>Changes when there may be new meshes.</summary>
    public (int, int) MeshesVersion => (pieces.Version, pieces.Count);

    public Mesh MeshAt(int index) => pieces[index].Mesh;

    /// <summary>Returns the materials of the mesh at this index.</summary>
    public ReadOnlySpan<Material?> MaterialsAt(int index) => pieces[index].Materials;

    /// <summary>Number of triangles drawn to the window, without shadows.</summary>
    public int TriangleCount
    {
        get
        {
            var count = 0;
            for (var i = 0; i < cameras.Count; i++)
                if (!cameras[i].Target)
                    count += views[i].TriangleCount;
            return count;
        }
    }

    public void Prepare()
    {
        var quality = DrawingQuality.Of(drawing.QualityLevel);
        quality = quality with { Distance = quality.Distance * drawing.WorldShare };
        pieces.Gather(drawing.StaticPieces, drawing.Renderers, others, drawing.Followed.Alive());
        cameras.Clear();
        cameras.AddRange(drawing.Cameras);
        cameras.Sort(ByOrder);
        DropCovered();
        while (views.Count < cameras.Count)
            views.Add(new());
        var main = Main = MainCamera();
        Sun = FirstSun();
        Effects = main.Alive()?.GetComponent<PictureEffects>() is { IsSeen: true } seen ? seen : null;
        Shadow.Prepare(pieces, Sun, main, quality, isIndoors: drawing.Surroundings.LampHeight > 0f);
        Lights.Gather(drawing.Lights, main ? main.Transform.Position : default, drawing.Surroundings.Darkness);
        for (var i = 0; i < cameras.Count; i++)
            views[i]
                .Collect(
                    pieces,
                    others,
                    Lights,
                    Shadow,
                    Sun ? -Sun.Transform.Forward : Vector3.UnitY,
                    drawing.Occluders,
                    cameras[i],
                    quality.Distance
                );
    }

    /// <summary>
    /// Removes cameras whose picture would be covered. Each camera fills the window, so one with a background covers all those before it.
    /// </summary>
    void DropCovered()
    {
        var firstToWindow = cameras.FindIndex(static c => !c.Target);
        var lastToWipe = cameras.FindLastIndex(static c => !c.Target && c.Background != CameraBackground.Nothing);
        if (lastToWipe > firstToWindow)
            cameras.RemoveRange(firstToWindow, lastToWipe - firstToWindow);
    }

    Light? FirstSun()
    {
        Light? first = null;
        for (var i = 0; i < drawing.Lights.Count; i++)
            if (drawing.Lights[i] is { Kind: LightKind.Sun } sun && (first is null || sun.Number < first.Number))
                first = sun;
        return first;
    }

    static int ByOrder(Camera a, Camera b)
    {
        bool aHasTexture = a.Target;
        bool bHasTexture = b.Target;
        if (aHasTexture != bHasTexture)
            return aHasTexture ? -1 : 1;
        return a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Number.CompareTo(b.Number);
    }

    Camera? MainCamera()
    {
        foreach (var camera in cameras)
            if (!camera.Target && camera.OrthographicSize <= 0f)
                return camera;
        return null;
    }
}
