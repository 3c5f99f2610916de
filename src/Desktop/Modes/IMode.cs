namespace ZarnDesktop;

/// <summary>What the program does in this run. Chosen by a flag; without one, the game is played.</summary>
interface IMode
{
    /// <summary>Returns the exit code.</summary>
    int Run(Launch launch);
}
