using Raylib_cs;

namespace ZarnWindow;

/// <summary>Tells the current vertex array where a shader's input is in the current buffer.</summary>
static class VertexLayout
{
    // OpenGL constants of these types
    public const int Float = 0x1406;
    public const int SignedByte = 0x1400;
    public const int Byte = 0x1401;

    public static void Set(uint location, int count, int type, bool isShare, int stride, int offset)
    {
        Rlgl.SetVertexAttribute(location, count, type, isShare, stride, offset);
        Rlgl.EnableVertexAttribute(location);
    }
}
