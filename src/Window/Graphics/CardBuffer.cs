using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>Creates and fills buffers on the graphics card. Each call leaves its buffer bound.</summary>
static unsafe class CardBuffer
{
    /// <summary>Creates an empty buffer for values that change.</summary>
    /// <param name="capacity">In values.</param>
    public static uint Create<T>(BufferTargetARB target, int capacity)
        where T : unmanaged
    {
        var id = Gl.GenBuffer();
        Gl.BindBuffer(target, id);
        Gl.BufferData(target, (nuint)(capacity * sizeof(T)), null, BufferUsageARB.DynamicDraw);
        return id;
    }

    /// <summary>Creates a buffer with values that never change.</summary>
    public static uint Create<T>(BufferTargetARB target, ReadOnlySpan<T> values)
        where T : unmanaged
    {
        var id = Gl.GenBuffer();
        Gl.BindBuffer(target, id);
        Gl.BufferData(target, values, BufferUsageARB.StaticDraw);
        return id;
    }

    /// <summary>Overwrites the first values.</summary>
    public static void Write<T>(BufferTargetARB target, uint id, ReadOnlySpan<T> values)
        where T : unmanaged
    {
        Gl.BindBuffer(target, id);
        Gl.BufferSubData(target, 0, values);
    }
}
