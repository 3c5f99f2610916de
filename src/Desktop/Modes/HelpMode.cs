namespace ZarnDesktop;

sealed class HelpMode : IMode
{
    public int Run(Launch launch)
    {
        foreach (var flag in CommandLine.Flags)
            Console.WriteLine($"  {flag.Name + " " + flag.Values, -26}{flag.Help}");
        return ExitCodes.Success;
    }
}
