using ZarnTrials;

namespace ZarnDesktop;

/// <summary>Compares what two games have shown of each other, as recorded by the script command <c>record</c>.</summary>
sealed class CompareMode(string one, string other) : IMode
{
    public int Run(Launch launch)
    {
        var problems = AppearanceComparison.FindProblems(one, other);
        foreach (var problem in problems)
            Console.WriteLine(problem);
        return problems.Count == 0 ? ExitCodes.Success : ExitCodes.Failure;
    }
}
