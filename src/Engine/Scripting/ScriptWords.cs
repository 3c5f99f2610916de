using System.Collections;

namespace ZarnEngine;

/// <summary>
/// The work of one script line, resumed once per frame until it is over: null passes one frame, a task as many as it
/// takes. It fails by throwing a <see cref="ScriptFailure"/>.
/// </summary>
public delegate IEnumerator ScriptWord(ScriptArguments arguments);

/// <summary>The words that scripts know. Whoever wires the game together may add some.</summary>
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

    /// <summary>For words whose work is done at once.</summary>
    public void Add(string word, Action<ScriptArguments> run) => Add(word, arguments => AtOnce(run, arguments));

    static IEnumerator AtOnce(Action<ScriptArguments> run, ScriptArguments arguments)
    {
        run(arguments);
        yield break;
    }
}
