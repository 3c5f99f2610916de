using Raylib_cs;

namespace ZarnWindow;

/// <summary>Tells the vertex array in use where a shader's input lies in the buffer in use.</summary>
static class VertexLayout
{
    // OpenGL's numbers of these types.
    public const int Float = 0x1406,
        SignedByte = 0x1400,
        Byte = 0x1401;

    public static void Set(uint location, int count, int type, bool isShare, int stride, int offset)
    {
        Rlgl.SetVertexAttribute(location, count, type, isShare, stride, offset);
        Rlgl.EnableVertexAttribute(location);
    }
}
