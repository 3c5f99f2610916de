using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>Tells the current vertex array where a shader's input is in the current buffer.</summary>
static unsafe class VertexLayout
{
    /// <param name="isShare">Whether to convert integers to a share of their maximum.</param>
    /// <param name="stride">Distance between two vertices, in bytes.</param>
    /// <param name="offset">Position of the first value, in bytes.</param>
    public static void Set(uint location, int count, VertexAttribPointerType type, bool isShare, int stride, int offset)
    {
        Gl.VertexAttribPointer(location, count, type, isShare, (uint)stride, (void*)offset);
        Gl.EnableVertexAttribArray(location);
    }
}
