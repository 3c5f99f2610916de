using System.Collections;

namespace ZarnStudios;

/// <summary>
/// Checks about once a second whether the internet is reachable, and tells the player once if it has been unreachable for a while.
/// </summary>
public sealed class ConnectionChecker : Component
{
    static readonly TimeSpan AnswerTimeout = TimeSpan.FromSeconds(3);

    public static ConnectionChecker? Instance;

    /// <summary>Seconds between two checks. Each failed check adds this to <see cref="noInternetTimer"/>.</summary>
    public float checkInterval = 1f;

    /// <summary>Seconds without internet after which the player is told.</summary>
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
            var round = IsOnline();
            yield return Wait.Until(() => round.IsCompleted);
            Count(round.IsCompletedSuccessfully && round.GetAwaiter().GetResult());
            yield return Wait.RealSeconds(checkInterval);
        }
    }

    static async Task<bool> IsOnline()
    {
        var probe = Game.Current.Outside.Connectivity;
        foreach (var address in probe.Addresses)
            if (await probe.Answers(address, AnswerTimeout))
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
        // Don't show the message during an offline drive, which needs no connection, or in a scene without pages, which can't show it.
        // Reset the flag, so that the garage shows the message, even if it was already open when the drive began.
        if (GamePlayUIManager.Instance.Alive() is not { } pages || pages.gameStarted && OnlineGameSpawner.SharedMatch is null)
        {
            isReported = false;
            return;
        }
        if (isReported || noInternetTimer < timeoutDuration)
            return;
        isReported = true;
        Log.Error("İnternet bağlantısı kesildi!");
        Events.Common.PopupPanelShowed.Call(PopupPanel.PopUpEnum.connectionError);
    }
}
