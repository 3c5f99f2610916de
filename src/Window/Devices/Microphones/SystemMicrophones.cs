using ZarnEngine;

namespace ZarnWindow;

/// <summary>Microphones that the operating system offers. Not supported on macOS.</summary>
public static class SystemMicrophones
{
    public static IMicrophones? Find()
    {
        if (OperatingSystem.IsLinux())
            return new AlsaMicrophones();
        return OperatingSystem.IsWindows() ? new WindowsMicrophones() : null;
    }
}
