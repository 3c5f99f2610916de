using System.Runtime.InteropServices;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>OpenGL functions that the graphics library has loaded from the driver but doesn't offer itself.</summary>
static unsafe class CardFunctions
{
    /// <summary>Returns 0 if the library doesn't export the function, or if the driver doesn't have it.</summary>
    public static nint Find(string name) =>
        NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out var library)
        && NativeLibrary.TryGetExport(library, "glad_gl" + name, out var pointer)
            ? *(nint*)pointer
            : 0;
}
