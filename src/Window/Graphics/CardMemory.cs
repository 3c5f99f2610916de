using System.Collections.Concurrent;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>
/// Frees what lies on the graphics card. Who is destroyed brings it here at once, who is only forgotten when his finalizer runs;
/// only the window's thread may free it.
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

    static readonly ConcurrentQueue<(Kind, uint)> Waiting = new();

    public static void FreeLater(Kind kind, uint id)
    {
        if (id != 0)
            Waiting.Enqueue((kind, id));
    }

    public static void FreeWaiting()
    {
        if (Waiting.IsEmpty)
            return;
        TextureSlots.Forget();
        while (Waiting.TryDequeue(out var one))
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

    /// <summary>The window is closed, and all with it.</summary>
    public static void Forget() => Waiting.Clear();
}
