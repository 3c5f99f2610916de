using System.Diagnostics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Brings meshes to the graphics card before anybody sees them, a few a frame: the game doesn't stutter when they come into
/// view.</summary>
sealed class MeshLoader
{
    static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(1.5);

    int next;
    /// <summary>Of the world whose meshes were all found to be loaded.</summary>
    (int, int) loaded;

    public void LoadSome(WorldPicture world)
    {
        if (world.MeshesVersion == loaded) return;
        var start = Stopwatch.GetTimestamp();
        for (var looked = 0; looked < world.MeshCount; looked++)
        {
            next = next + 1 < world.MeshCount ? next + 1 : 0;
            var mesh = world.MeshAt(next);
            if (mesh.Uploaded is not null) continue;
            CardMesh.Upload(mesh);
            if (Stopwatch.GetElapsedTime(start) > TimePerFrame) return;
        }
        loaded = world.MeshesVersion;
    }
}
