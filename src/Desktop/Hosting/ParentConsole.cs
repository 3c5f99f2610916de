using System.Runtime.InteropServices;

namespace ZarnDesktop;

/// <summary>On Windows the game is a program with a window and has no console: it writes to the one that has started it, if any.</summary>
static partial class ParentConsole
{
    const int OfParent = -1;

    /// <summary>Before anything is written.</summary>
    public static void Attach()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(OfParent);
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
