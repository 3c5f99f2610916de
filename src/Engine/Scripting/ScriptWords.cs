using System.Collections;

namespace ZarnEngine;

/// <summary>
/// Runs one line of a script. It is resumed once per frame until it ends: yielding null waits for one frame, yielding a task until that is
/// done. To fail, it throws a <see cref="ScriptFailure"/>.
/// </summary>
public delegate IEnumerator ScriptWord(ScriptArguments arguments);

/// <summary>The commands that scripts can use. The program that sets up the game may add more.</summary>
public sealed class ScriptWords
{
    readonly Dictionary<string, ScriptWord> words = new(StringComparer.Ordinal);

    internal ScriptWords(Game game)
    {
        DeviceWords.AddTo(this, game);
        LookingWords.AddTo(this, game);
    }

    public void Add(string word, ScriptWord run) => words[word] = run;

    public ScriptWord? Find(string word) => words.GetValueOrDefault(word);

    public IEnumerable<string> Names => words.Keys.Order(StringComparer.Ordinal);

    /// <summary>Adds a command that finishes at once.</summary>
    public void Add(string word, Action<ScriptArguments> run) => Add(word, arguments => AtOnce(run, arguments));

    static IEnumerator AtOnce(Action<ScriptArguments> run, ScriptArguments arguments)
    {
        run(arguments);
        yield break;
    }
}
