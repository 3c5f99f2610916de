using System.Numerics;
using System.Runtime.InteropServices;

namespace ZarnWindow;

/// <summary>What of a mesh's corner stays the same in every pose. The colour is four bytes, red first.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
readonly record struct CornerLook(Vector2 TexturePoint, uint Color);
