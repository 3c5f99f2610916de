namespace Nimbo.UI;

/// <summary>Base class of pop-ups: an answer runs its action and closes the window.</summary>
public abstract class Popup : Component
{
    [Runtime]
    int requests;

    /// <summary>The click that opened the pop-up. The clicked button is busy while the player's answer is being processed.</summary>
    [Runtime]
    Press? opener;

    /// <summary>Marks the pop-up as reused, so that a pending answer doesn't close it. Call this at the beginning of each setup.</summary>
    protected void BeginRequest()
    {
        requests++;
        opener = Press.Current;
    }

    /// <summary>Runs the action and closes the pop-up, even if the action fails. If the action reuses the pop-up, it stays open.</summary>
    protected void Answer(Action? action)
    {
        var answered = requests;
        try
        {
            if (opener is null || action is null)
                action?.Invoke();
            else
                opener.Run(action);
        }
        finally
        {
            if (answered == requests)
                SceneObject.SetActive(false);
        }
    }
}
