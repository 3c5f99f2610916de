using ZarnEngine;

namespace Nimbo.UI;

/// <summary>A message with an OK button.</summary>
public sealed class SimplePopup : Component
{
    const int SignInScene = 0;

    [Authored] public TextLabel Title = null!;
    [Authored] public TextLabel Body = null!;
    [Runtime] public Action? CurrentAction { get; private set; }

    public void Setup(PopupRequest request)
    {
        CurrentAction = request.OnOkAction;
        Title.Text = request.Title;
        Body.Text = request.Body;
    }

    public void OnOk()
    {
        // Closed first: the action may open the pop-up again.
        SceneObject.SetActive(false);
        CurrentAction?.Invoke();
    }

    public void OnRestart()
    {
        OnOk();
        Game.Current.Scenes.LoadAsync(SignInScene);
    }
}
