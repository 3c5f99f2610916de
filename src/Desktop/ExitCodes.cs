namespace ZarnDesktop;

static class ExitCodes
{
    public const int Success = 0;

    /// <summary>A backend call failed, or an error was logged during a script, a benchmark, or a car test.</summary>
    public const int Failure = 1;

    /// <summary>The command line or the script is invalid, or the game can't start on this machine.</summary>
    public const int WrongUse = 2;

    public const int Crash = 3;
}
