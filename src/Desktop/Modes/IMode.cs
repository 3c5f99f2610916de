namespace ZarnDesktop;

/// <summary>What the program does in this run. A flag chooses it; without one the game is played.</summary>
interface IMode
{
    /// <summary>Answers the exit code.</summary>
    int Run(Launch launch);
}
