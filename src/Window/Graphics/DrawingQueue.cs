using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>
/// Makes a software renderer start before the frame is complete, so that its threads draw while this one submits the rest.
/// </summary>
/// <remarks>
/// The software renderer on Linux has a fence for each part of a frame, and frees it as soon as the part counts as drawn. If the thread
/// that drew the part is suspended at that moment, it still holds the fence's lock. When it resumes, it writes into memory that has been
/// reused, and the game crashes. To prevent this, each fence is kept until the frame has been shown.
/// </remarks>
static class DrawingQueue
{
    static readonly List<nint> fences = [];

    /// <summary>
    /// Starts drawing what has been submitted. Must also be called before changing the target or reading pixels. Otherwise, the renderer
    /// would start by itself at that point, and no fence would be kept.
    /// </summary>
    public static void Start()
    {
        if (GraphicsCard.IsReal)
            return;
        Gl.Flush();
        fences.Add(Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None));
    }

    /// <summary>Releases the fences once the frame has been shown.</summary>
    public static void ReleaseFences()
    {
        foreach (var fence in fences)
            Gl.DeleteSync(fence);
        fences.Clear();
    }
}
