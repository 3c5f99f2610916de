using System.Runtime.InteropServices;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>What the graphics library has loaded from the card's driver, but doesn't offer itself.</summary>
static unsafe class CardFunctions
{
    /// <summary>0 where the library keeps its functions to itself.</summary>
    public static nint Find(string name) =>
        NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out var library)
        && NativeLibrary.TryGetExport(library, "glad_gl" + name, out var pointer)
            ? *(nint*)pointer
            : 0;
}
