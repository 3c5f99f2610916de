namespace Nimbo;

/// <summary>For a game server: asks the service whether somebody is who he says he is.</summary>
public static class PlayerProof
{
    /// <summary>The signed-in player's token; empty without one.</summary>
    public static string OwnToken => ServiceClient.Current.Session?.EntityToken ?? "";

    /// <summary>The service tells whose the token is. Answers the name of that account; null when it is another's.</summary>
    public static async Task<string?> NameOf(string playFabId, string token)
    {
        if (playFabId.Length == 0 || token.Length == 0 || PlayFabSettings.Transport is not { } service)
            return null;
        var answer = new TaskCompletionSource<ServiceAnswer>(TaskCreationOptions.RunContinuationsAsynchronously);
        service.Send(new ServiceCall("GetAccountInfo", JsonPlugin.ToJson(new GetAccountInfoRequest()), token), answer.SetResult);
        if (await answer.Task is not { Error: null } found)
            return null;
        return JsonPlugin.FromAnswer<GetAccountInfoResult>(found.Body).AccountInfo is { } account && account.PlayFabId == playFabId
            ? account.TitleInfo?.DisplayName ?? ""
            : null;
    }
}
