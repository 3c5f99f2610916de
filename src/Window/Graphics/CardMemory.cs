using System.Collections.Concurrent;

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
                    Gl.DeleteVertexArray(one.Item2);
                    break;
                case Kind.Buffer:
                    Gl.DeleteBuffer(one.Item2);
                    break;
                case Kind.Texture:
                    Gl.DeleteTexture(one.Item2);
                    break;
                case Kind.Framebuffer:
                    Gl.DeleteFramebuffer(one.Item2);
                    break;
            }
    }
}
