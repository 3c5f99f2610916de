using System.Runtime.InteropServices;

namespace ZarnDesktop;

/// <summary>
/// On Windows, the game is a windowed program without a console. This attaches it to the console of the program that started it, if any.
/// </summary>
static partial class ParentConsole
{
    const int OfParent = -1;

    /// <summary>Call this before anything is written.</summary>
    public static void Attach()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(OfParent);
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
