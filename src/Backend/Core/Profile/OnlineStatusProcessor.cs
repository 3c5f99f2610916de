using System.Collections;

namespace Nimbo;

/// <summary>Reports to the backend that the player is online, from sign-in to sign-out.</summary>
public sealed class OnlineStatusProcessor(IProfile profile, ProfileConfigData configData, ICoroutineRunner coroutineRunner) : IDisposable
{
    readonly OnlineStatusBehavior behavior = configData.OnlineUpdateBehavior;
    readonly int updateInterval = configData.UpdateInterval;
    readonly List<string>? triggers = configData.TriggerMethods;

    public bool IsStarted { get; private set; }

    public void StartUpdate()
    {
        IsStarted = true;
        if (behavior == OnlineStatusBehavior.WHEN_SPECIFIC_CALLS)
            ServiceClient.Current.Processing += ReportOnTrigger;
        if (behavior == OnlineStatusBehavior.LOOP_UPDATE)
            coroutineRunner.StartCoroutine(ReportInIntervals());
    }

    public void Dispose()
    {
        ServiceClient.Current.Processing -= ReportOnTrigger;
        IsStarted = false;
        coroutineRunner.StopAllCoroutines();
    }

    IEnumerator ReportInIntervals()
    {
        while (IsStarted)
        {
            yield return Wait.Seconds(updateInterval);
            profile.UpdateOnlineState(null);
        }
    }

    /// <summary>Called before each call and again after it has succeeded, so each trigger reports the player twice.</summary>
    void ReportOnTrigger(object request)
    {
        // A report must not trigger another report.
        if (
            request is ExecuteFunctionRequest { FunctionName: not AzureFunctions.UpdateProfileOnlineState } call
            && triggers?.Contains(call.FunctionName) == true
        )
            profile.UpdateOnlineState(null);
    }
}
