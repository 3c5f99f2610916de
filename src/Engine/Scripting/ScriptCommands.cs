using System.Collections;

namespace ZarnEngine;

/// <summary>
/// Runs one line of a script. After yielding null, it continues in the next frame; after yielding a task, it continues when the task is
/// done. To fail, it throws a <see cref="ScriptFailure"/>.
/// </summary>
public delegate IEnumerator ScriptCommand(ScriptArguments arguments);

/// <summary>The commands that scripts can use. The program that sets up the game may add more.</summary>
public sealed class ScriptCommands
{
    readonly Dictionary<string, ScriptCommand> commands = new(StringComparer.Ordinal);

    internal ScriptCommands(Game game)
    {
        InputCommands.AddTo(this, game);
        ObservationCommands.AddTo(this, game);
    }

    /// <summary>Null until the script begins one.</summary>
    internal Film? Film { get; set; }

    public void Add(string word, ScriptCommand run) => commands[word] = run;

    public ScriptCommand? Find(string word) => commands.GetValueOrDefault(word);

    public IEnumerable<string> Names => commands.Keys.Order(StringComparer.Ordinal);

    /// <summary>Adds a command that finishes at once.</summary>
    public void Add(string word, Action<ScriptArguments> run) => Add(word, arguments => AtOnce(run, arguments));

    static IEnumerator AtOnce(Action<ScriptArguments> run, ScriptArguments arguments)
    {
        run(arguments);
        yield break;
    }
}
