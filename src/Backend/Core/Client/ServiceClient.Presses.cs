namespace Nimbo;

/// <remarks>
/// A button ignores further clicks until its call has ended, but the player can close the page, open it again, and click the same button
/// there. That must not buy anything twice, so an identical call gets the response of the earlier one instead of being sent.
/// </remarks>
public sealed partial class ServiceClient
{
    /// <summary>Unfinished calls that were started by a click. The key is <see cref="Outgoing{T}.Content"/>.</summary>
    readonly Dictionary<string, object> pressed = [];

    sealed record PressedCall<T>(Press Press, List<(Action<T> OnResult, Action<PlayFabError> OnError)> Callers);

    /// <summary>Keeps the clicked button busy during the call. Returns false if the call mustn't be sent.</summary>
    bool TryBegin<T>(Press press, ref Outgoing<T> call)
    {
        var (content, caller) = (call.Content, press.HoldUntil(call.OnResult, call.OnError));
        if (pressed.GetValueOrDefault(content) is PressedCall<T> earlier && earlier.Press != press)
        {
            earlier.Callers.Add(caller);
            return false;
        }
        var begun = new PressedCall<T>(press, [caller]);
        pressed[content] = begun;
        call = call with { OnResult = result => End(one => one.OnResult(result)), OnError = error => End(one => one.OnError(error)) };
        return true;

        void End(Action<(Action<T> OnResult, Action<PlayFabError> OnError)> answer)
        {
            pressed.Remove(content);
            foreach (var one in begun.Callers)
                Guard(() => answer(one));
        }
    }
}
