namespace Nimbo;

/// <summary>For a game server: asks the service whether somebody is who he says he is.</summary>
public static class PlayerProof
{
    /// <summary>Of the player who is signed in here; empty without one.</summary>
    public static string OwnToken => ServiceClient.Current.Session?.EntityToken ?? "";

    /// <summary>The service answers with the account that the token was given to.</summary>
    public static async Task<bool> IsFrom(string playFabId, string token)
    {
        if (playFabId.Length == 0 || token.Length == 0 || PlayFabSettings.Transport is not { } service) return false;
        var answer = new TaskCompletionSource<ServiceAnswer>(TaskCreationOptions.RunContinuationsAsynchronously);
        service.Send(new ServiceCall("GetAccountInfo", JsonPlugin.ToJson(new GetAccountInfoRequest()), token), answer.SetResult);
        if (await answer.Task is not { Error: null } found) return false;
        return JsonPlugin.FromAnswer<GetAccountInfoResult>(found.Body).AccountInfo?.PlayFabId == playFabId;
    }
}
