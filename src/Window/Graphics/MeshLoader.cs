using System.Diagnostics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Brings meshes and their pictures to the graphics card before anybody sees them, a few a frame: the game doesn't stutter
/// when they come into view.
/// </summary>
sealed class MeshLoader
{
    static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(1.5);

    int next;
    /// <summary>The version of the world whose meshes were all found to be loaded.</summary>
    (int, int) loaded;

    public void LoadSome(WorldPicture world)
    {
        if (world.MeshesVersion == loaded) return;
        var start = Stopwatch.GetTimestamp();
        for (var looked = 0; looked < world.MeshCount; looked++)
        {
            next = next + 1 < world.MeshCount ? next + 1 : 0;
            if (!Load(world.MeshAt(next)) & !LoadPictures(world.MaterialsAt(next))) continue;
            if (Stopwatch.GetElapsedTime(start) > TimePerFrame) return;
        }
        loaded = world.MeshesVersion;
    }

    /// <summary>False when it is there already.</summary>
    static bool Load(Mesh mesh)
    {
        if (mesh.Uploaded is not null) return false;
        CardMesh.Upload(mesh);
        return true;
    }

    static bool LoadPictures(ReadOnlySpan<Material?> materials)
    {
        var hasLoaded = false;
        foreach (var material in materials)
        {
            if (material?.Look.Texture is not PictureTexture { Uploaded: null, IsDestroyed: false } picture) continue;
            CardTexture.IdOf(picture);
            hasLoaded = true;
        }
        return hasLoaded;
    }
}
