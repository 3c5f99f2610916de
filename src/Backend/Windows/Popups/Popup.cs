namespace Nimbo.UI;

/// <summary>What pop-ups have in common: an answer runs its action and closes the window.</summary>
public abstract class Popup : Component
{
    [Runtime]
    int requests;

    /// <summary>Part of each set-up.</summary>
    protected void BeginRequest() => requests++;

    /// <summary>Closes it also when the action fails, but not when the action has opened this pop-up for something new.</summary>
    protected void Answer(Action? action)
    {
        var answered = requests;
        try
        {
            action?.Invoke();
        }
        finally
        {
            if (answered == requests)
                SceneObject.SetActive(false);
        }
    }
}
