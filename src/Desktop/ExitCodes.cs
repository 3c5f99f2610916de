namespace ZarnDesktop;

static class ExitCodes
{
    public const int Success = 0;

    /// <summary>A script, benchmark, or backend call failed, or an error was logged while a script or benchmark ran.</summary>
    public const int Failure = 1;

    /// <summary>A wrong command line, or a machine on which the game can't start.</summary>
    public const int WrongUse = 2;

    public const int Crash = 3;
}
