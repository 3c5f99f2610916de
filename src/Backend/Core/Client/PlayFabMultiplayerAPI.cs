namespace Nimbo;

/// <summary>The matchmaking calls of the service. Each one reports once, on the main thread, in a later frame.</summary>
public static class PlayFabMultiplayerAPI
{
    public static void CreateMatchmakingTicket(
        CreateMatchmakingTicketRequest request,
        Action<CreateMatchmakingTicketResult> onResult,
        Action<PlayFabError> onError
    ) => Call("CreateMatchmakingTicket", request, onResult, onError);

    public static void GetMatchmakingTicket(
        GetMatchmakingTicketRequest request,
        Action<GetMatchmakingTicketResult> onResult,
        Action<PlayFabError> onError
    ) => Call("GetMatchmakingTicket", request, onResult, onError);

    public static void GetMatch(GetMatchRequest request, Action<GetMatchResult> onResult, Action<PlayFabError> onError) =>
        Call("GetMatch", request, onResult, onError);

    public static void CancelAllMatchmakingTicketsForPlayer(
        CancelAllMatchmakingTicketsForPlayerRequest request,
        Action<EmptyResponse> onResult,
        Action<PlayFabError> onError
    ) => Call("CancelAllMatchmakingTicketsForPlayer", request, onResult, onError);

    static void Call<T>(string name, object request, Action<T> onResult, Action<PlayFabError> onError) =>
        ServiceClient.Current.Send(name, request, JsonPlugin.FromAnswer<T>, onResult, onError);
}
