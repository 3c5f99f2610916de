using System.Collections;

namespace ZarnStudios;

/// <summary>
/// Looks about once a second whether the internet answers, and tells the player once when it has been gone for a while.
/// </summary>
public sealed class ConnectionChecker : Component
{
    static readonly TimeSpan AnswerLimit = TimeSpan.FromSeconds(3);

    public static ConnectionChecker? Instance;

    /// <summary>Seconds between two rounds, and what a failed one counts.</summary>
    public float checkInterval = 1f;

    /// <summary>Seconds of failed rounds that make a loss.</summary>
    public float timeoutDuration = 5f;

    [Runtime]
    public float noInternetTimer;

    [Runtime]
    bool isReported;

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    protected override void OnStart()
    {
        if (Game.Current.Outside.Connectivity.Addresses.Count > 0)
            StartRoutine(Watch());
    }

    IEnumerator Watch()
    {
        while (true)
        {
            var round = AnyAnswers();
            yield return Wait.Until(() => round.IsCompleted);
            Count(round.IsCompletedSuccessfully && round.GetAwaiter().GetResult());
            yield return Wait.RealSeconds(checkInterval);
        }
    }

    static async Task<bool> AnyAnswers()
    {
        var probe = Game.Current.Outside.Connectivity;
        foreach (var address in probe.Addresses)
            if (await probe.Answers(address, AnswerLimit))
                return true;
        return false;
    }

    void Count(bool answered)
    {
        if (answered)
        {
            noInternetTimer = 0f;
            isReported = false;
            return;
        }
        noInternetTimer += checkInterval;
        // Before there are pages nobody would show it, and a drive alone needs no connection: he hears of it in his garage.
        if (
            isReported
            || noInternetTimer < timeoutDuration
            || GamePlayUIManager.Instance.Alive() is not { } pages
            || pages.gameStarted && OnlineGameSpawner.SharedMatch is null
        )
            return;
        isReported = true;
        Log.Error("İnternet bağlantısı kesildi!");
        Events.Common.PopupPanelShowed.Call(PopupPanel.PopUpEnum.connectionError);
    }
}
