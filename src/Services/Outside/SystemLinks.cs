using System.ComponentModel;
using System.Diagnostics;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Opens web pages with the system's default program.</summary>
public sealed class SystemLinks : ILinkOpener
{
    public void Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return;
        try
        {
            Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception e) when (e is Win32Exception or PlatformNotSupportedException)
        {
            Log.Warning($"{address} can't be opened: {e.Message}");
        }
    }
}
