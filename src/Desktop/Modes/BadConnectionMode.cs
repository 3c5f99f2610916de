using System.Net.Sockets;
using System.Runtime.InteropServices;
using ZarnTrials;

namespace ZarnDesktop;

/// <summary>Simulates a bad connection to a game server on this machine until the program is interrupted.</summary>
sealed class BadConnectionMode(BadLineSettings settings) : IMode
{
    public int Run(Launch launch)
    {
        var isEnded = false;
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        void End(PosixSignalContext signal) => isEnded = signal.Cancel = true;

        try
        {
            using var line = new BadLine(settings);
            using var accounts = new BadLine(settings.ToAccounts);
            while (!Volatile.Read(ref isEnded))
            {
                line.Work();
                accounts.Work();
#pragma warning disable RS0030 // There is no game here to block.
                Thread.Sleep(1);
#pragma warning restore RS0030
            }
            return ExitCodes.Success;
        }
        catch (Exception e) when (e is SocketException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The connection can't be opened: {e.Message}");
            return ExitCodes.WrongUse;
        }
    }
}
