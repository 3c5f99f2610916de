using System.Collections;

namespace Nimbo;

public interface ICoroutineRunner
{
    Routine StartCoroutine(IEnumerator steps);
    void StopAllCoroutines();
    void StopCoroutine(Routine routine);
}

/// <summary>Hosts the routines of one module.</summary>
public sealed class CoroutineRunner : Component, ICoroutineRunner
{
    public Routine StartCoroutine(IEnumerator steps) => StartRoutine(steps);

    public void StopAllCoroutines() => StopAllRoutines();

    public void StopCoroutine(Routine routine) => StopRoutine(routine);
}
