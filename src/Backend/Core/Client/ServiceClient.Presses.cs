namespace Nimbo;

/// <remarks>
/// A button ignores further clicks until its call has ended, but the player can close the page, open it again, and click the same button
/// there. That must not buy anything twice, so an identical call gets the response of the earlier one instead of being sent.
/// </remarks>
public sealed partial class ServiceClient
{
    /// <summary>Calls started by clicks that haven't ended yet, by their content.</summary>
    readonly Dictionary<string, object> pressed = [];

    sealed record PressedCall<T>(Press Press, List<(Action<T> OnResult, Action<PlayFabError> OnError)> Callers);

    /// <summary>Keeps the clicked button busy during the call. Returns false if the call mustn't be sent.</summary>
    bool BeginPressed<T>(Press press, string call, ref Action<T>? onResult, ref Action<PlayFabError>? onError)
    {
        var caller = press.HoldUntil(onResult, onError);
        if (pressed.GetValueOrDefault(call) is PressedCall<T> earlier && earlier.Press != press)
        {
            earlier.Callers.Add(caller);
            return false;
        }
        var begun = new PressedCall<T>(press, [caller]);
        pressed[call] = begun;
        onResult = result => End(one => one.OnResult(result));
        onError = error => End(one => one.OnError(error));
        return true;

        void End(Action<(Action<T> OnResult, Action<PlayFabError> OnError)> answer)
        {
            pressed.Remove(call);
            foreach (var one in begun.Callers)
                Guard(() => answer(one));
        }
    }
}
