using System.Reflection;

namespace ZarnDesktop;

sealed class VersionMode : IMode
{
    public static string Version { get; } =
        typeof(VersionMode).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "unknown";

    public int Run(Launch launch)
    {
        Console.WriteLine(Version);
        return ExitCodes.Success;
    }
}
