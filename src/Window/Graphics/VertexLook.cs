using System.Numerics;
using System.Runtime.InteropServices;

namespace ZarnWindow;

/// <summary>Data of a mesh's vertex that is the same in every pose. The color has four bytes, red first.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
readonly record struct VertexLook(Vector2 TexturePoint, uint Color);
