namespace ZarnEngine;

public static class EngineObjectExtensions
{
    /// <summary>Returns null for a destroyed object, which makes <c>?.</c> and <c>??</c> safe: <c>target.Alive()?.Transform</c>.</summary>
    public static T? Alive<T>(this T? thing)
        where T : EngineObject => thing ? thing : null;
}
