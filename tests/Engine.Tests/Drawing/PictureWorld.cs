using System.Numerics;

namespace EngineTests;

/// <summary>A game with a camera at the origin that looks along z. Tests can check what the camera draws.</summary>
sealed class PictureWorld : IDisposable
{
    readonly TestGame game;

    /// <param name="isStepped">If false, background threads work alongside the game, as in real play.</param>
    public PictureWorld(bool isStepped = true)
    {
        game = new(options: new GameOptions { DataFolder = "", IsStepped = isStepped });
        Camera = new SceneObject("Camera").AddComponent<Camera>();
    }

    public Camera Camera { get; }
    public WorldPicture World => game.Game.Drawing.World;

    public MeshRenderer Box(Vector3 position, Material material, Mesh? mesh = null, bool isStatic = false)
    {
        var one = new SceneObject(material.Name);
        one.Transform.Position = position;
        return one.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.IsStatic) = (mesh ?? Triangle(), material, isStatic));
    }

    public static Mesh Triangle()
    {
        var mesh = new Mesh
        {
            Vertices = [new(-1, -1, 0), new(0, 1, 0), new(1, -1, 0)],
            Submeshes =
            [
                [0, 1, 2],
            ],
        };
        mesh.Changed();
        return mesh;
    }

    public View Render(Camera? by = null)
    {
        World.Prepare();
        for (var i = 0; i < World.Cameras.Count; i++)
            if (World.Cameras[i] == (by ? by : Camera))
                return World.ViewOf(i);
        throw new InvalidOperationException("The camera draws nothing.");
    }

    public void Frames(int count) => game.Frames(count);

    public void Seconds(float seconds) => game.Seconds(seconds);

    public void Dispose() => game.Dispose();

    public static string Names(ReadOnlySpan<MeshDraw> draws) => string.Join(' ', draws.ToArray().Select(d => d.Material.Name));

    public static string Names(ReadOnlySpan<SeeThroughDraw> draws) =>
        string.Join(' ', draws.ToArray().Select(d => d.IsMesh ? d.Mesh.Material.Name : "quads"));
}
