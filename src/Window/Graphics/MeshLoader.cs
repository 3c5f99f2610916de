using System.Diagnostics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Uploads meshes and their textures to the graphics card before they are seen, a few per frame, so that the game doesn't stutter when they
/// come into view.
/// </summary>
sealed class MeshLoader
{
    static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(1.5);

    /// <summary>
    /// Maximum number of meshes to check per frame. In a city, objects come and go all the time, and checking all meshes each time would
    /// cost more than uploading the few new ones.
    /// </summary>
    const int MaxChecksPerFrame = 500;

    int next;

    /// <summary>Version of the world's meshes that was last seen.</summary>
    (int, int) version;

    /// <summary>Number of meshes that are still to be checked.</summary>
    int remaining;

    public void LoadSome(WorldPicture world)
    {
        if (world.MeshesVersion != version)
        {
            version = world.MeshesVersion;
            remaining = world.MeshCount;
        }
        if (remaining == 0)
            return;
        var start = Stopwatch.GetTimestamp();
        for (var checks = 0; checks < MaxChecksPerFrame && remaining > 0; checks++, remaining--)
        {
            next = next + 1 < world.MeshCount ? next + 1 : 0;
            if (!Load(world.MeshAt(next)) & !LoadPictures(world.MaterialsAt(next)))
                continue;
            if (Stopwatch.GetElapsedTime(start) > TimePerFrame)
                return;
        }
    }

    /// <summary>Returns false if the mesh is already on the card.</summary>
    static bool Load(Mesh mesh)
    {
        if (mesh.Uploaded is not null)
            return false;
        CardMesh.Upload(mesh);
        return true;
    }

    static bool LoadPictures(ReadOnlySpan<Material?> materials)
    {
        var hasLoaded = false;
        foreach (var material in materials)
        {
            if (material?.Look.Texture is not PictureTexture { Uploaded: null, IsDestroyed: false } picture)
                continue;
            CardTexture.IdOf(picture);
            hasLoaded = true;
        }
        return hasLoaded;
    }
}
