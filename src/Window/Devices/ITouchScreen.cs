using ZarnEngine;

namespace ZarnWindow;

/// <summary>The window library knows one pointer only, so fingers are asked of the system itself.</summary>
interface ITouchScreen
{
    /// <summary>Writes down what has happened since the last call.</summary>
    void Read(InputState input);

    static ITouchScreen? Open() =>
        OperatingSystem.IsLinux() ? LinuxTouchScreen.TryOpen()
        : OperatingSystem.IsWindows() && Environment.Is64BitProcess ? new WindowsTouchScreen()
        : null;
}
