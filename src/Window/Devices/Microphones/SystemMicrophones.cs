using ZarnEngine;

namespace ZarnWindow;

/// <summary>The microphones that this system lets programs use. On macOS there are none to be had.</summary>
public static class SystemMicrophones
{
    public static IMicrophones? Find() =>
        OperatingSystem.IsLinux() ? new AlsaMicrophones()
        : OperatingSystem.IsWindows() ? new WindowsMicrophones()
        : null;
}
