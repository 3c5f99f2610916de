namespace ZarnEngine;

public static class EngineObjectExtensions
{
    /// <summary>Null for a destroyed object, so that <c>?.</c> and <c>??</c> may follow: <c>target.Alive()?.Transform</c>.</summary>
    public static T? Alive<T>(this T? thing)
        where T : EngineObject => thing ? thing : null;
}
