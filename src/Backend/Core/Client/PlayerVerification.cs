namespace Nimbo;

/// <summary>Lets a game server ask the service to confirm a player's identity.</summary>
public static class PlayerVerification
{
    /// <summary>Token of the signed-in player, or an empty string.</summary>
    public static string OwnToken => ServiceClient.Current.Session?.EntityToken ?? "";

    /// <summary>
    /// Renews the player's session if it has expired, because game servers refuse an expired token. Completes even if the service can't be
    /// reached.
    /// </summary>
    public static Task RenewToken()
    {
        if (!PlayFabClientAPI.IsClientLoggedIn())
            return Task.CompletedTask;
        var answered = new TaskCompletionSource();
        PlayFabClientAPI.GetAccountInfo(new(), _ => answered.SetResult(), _ => answered.SetResult());
        return answered.Task;
    }

    /// <summary>
    /// Asks the service whether the token belongs to this player. Returns the account's display name, or null if the service doesn't
    /// confirm it.
    /// </summary>
    public static async Task<string?> VerifyName(string playFabId, string token)
    {
        if (playFabId.Length == 0 || token.Length == 0 || PlayFabSettings.Transport is not { } service)
            return null;
        var response = new TaskCompletionSource<ServiceAnswer>(TaskCreationOptions.RunContinuationsAsynchronously);
        service.Send(new ServiceCall("GetAccountInfo", JsonPlugin.ToJson(new GetAccountInfoRequest()), token), response.SetResult);
        if (await response.Task is not { Error: null } found)
            return null;
        return JsonPlugin.FromAnswer<GetAccountInfoResult>(found.Body).AccountInfo is { } account && account.PlayFabId == playFabId
            ? account.TitleInfo?.DisplayName ?? ""
            : null;
    }
}
