using System.Runtime.InteropServices;

namespace ZarnWindow;

/// <summary>
/// Lets players type any letter on Linux. Without a language in the environment, the window library would only receive English ones.
/// </summary>
static partial class TextLocale
{
    const int CharacterTypes = 0;

    public static void Choose()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            if (Marshal.PtrToStringUTF8(setlocale(CharacterTypes, "")) is null or "C" or "POSIX")
                setlocale(CharacterTypes, "C.UTF-8");
        }
        catch (DllNotFoundException)
        { /* Other C libraries always use UTF-8. */
        }
    }

    [LibraryImport("libc.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint setlocale(int category, string locale);
}
