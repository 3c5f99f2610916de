using ZarnDesktop;

ParentConsole.Attach();
if (CommandLine.Read(args, out var problem) is not { } launch)
{
    Console.Error.WriteLine($"{problem} --help names all flags.");
    return ExitCodes.WrongUse;
}
ProcessMemory.Prepare();
return launch.Mode.Run(launch);
