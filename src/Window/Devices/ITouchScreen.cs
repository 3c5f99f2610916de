using ZarnEngine;

namespace ZarnWindow;

/// <summary>Touch input, read from the operating system because the window library only supports one pointer.</summary>
interface ITouchScreen
{
    /// <summary>Passes on all touches since the last call.</summary>
    void Read(InputState input);

    static ITouchScreen? Open()
    {
        if (OperatingSystem.IsLinux())
            return LinuxTouchScreen.TryOpen();
        return OperatingSystem.IsWindows() && Environment.Is64BitProcess ? new WindowsTouchScreen() : null;
    }
}
