using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>For calls to the backend without which the game can't go on.</summary>
static class Insistence
{
    const int Attempts = 5;
    const int FirstPauseMilliseconds = 250;

    /// <summary>
    /// Asks again after growing pauses, and in the end lets the player say when. Null only when nobody is signed in any more.
    /// </summary>
    public static async Task<T?> Insist<T>(this Component owner, Action<Action<T>> operation) where T : NimboBaseResult
    {
        for (var attempt = 1; PlayFabClientAPI.IsClientLoggedIn(); attempt++)
        {
            var answer = await owner.Ask(operation);
            if (answer.IsSuccess) return answer;
            Log.Warning($"{typeof(T).Name}: {answer.Error?.Message}");
            if (attempt < Attempts) await Delay.Milliseconds(FirstPauseMilliseconds << attempt, owner);
            else if (PlayFabClientAPI.IsClientLoggedIn())
            {
                await ToldToRetry();
                attempt = 0;
            }
        }
        return null;
    }

    /// <summary>The player reads that something failed; goes on when he wants to try again.</summary>
    public static Task ToldToRetry()
    {
        var told = new TaskCompletionSource();
        Events.UILobby.HideLoadingDataPanel.Call(); // It would cover the message.
        // What he reads already is most likely the cause, such as a lost connection; and several calls may fail together.
        new PopupViewer().ShowOrJoinSimplePopup(new("LOAD DATA ERROR", "Failed to load data. Please try again.", told.SetResult));
        return told.Task;
    }
}
