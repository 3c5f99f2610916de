using System.Collections.Concurrent;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>
/// Frees graphics memory. Objects queue it here when they are destroyed or finalized, because only the window's thread may free it.
/// </summary>
static class CardMemory
{
    public enum Kind
    {
        VertexArray,
        Buffer,
        Texture,
        Framebuffer,
    }

    static readonly ConcurrentQueue<(Kind, uint)> Queue = new();

    public static void FreeLater(Kind kind, uint id)
    {
        if (id != 0)
            Queue.Enqueue((kind, id));
    }

    public static void FreeQueued()
    {
        if (Queue.IsEmpty)
            return;
        TextureSlots.Forget();
        while (Queue.TryDequeue(out var one))
            switch (one.Item1)
            {
                case Kind.VertexArray:
                    Rlgl.UnloadVertexArray(one.Item2);
                    break;
                case Kind.Buffer:
                    Rlgl.UnloadVertexBuffer(one.Item2);
                    break;
                case Kind.Texture:
                    Rlgl.UnloadTexture(one.Item2);
                    break;
                case Kind.Framebuffer:
                    Rlgl.UnloadFramebuffer(one.Item2);
                    break;
            }
    }

    /// <summary>Clears the queue. Closing the window has already freed everything.</summary>
    public static void Clear() => Queue.Clear();
}
