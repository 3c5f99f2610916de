namespace Nimbo.UI;

/// <summary>A message with one button.</summary>
public sealed class SimplePopup : Popup
{
    const int SignInScene = 0;

    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public TextLabel Body = null!;

    [Runtime]
    public Action? CurrentAction { get; set; }

    [Runtime]
    public Phrase? CurrentTitle { get; private set; }

    public void Setup(PopupRequest request)
    {
        BeginRequest();
        CurrentTitle = request.Title;
        Title.Say(request.Title);
        Body.Say(request.Body);
        CurrentAction = request.OnOkAction;
    }

    public void OnOk() => Answer(CurrentAction);

    public void OnRestart() =>
        Answer(() =>
        {
            CurrentAction?.Invoke();
            Game.Current.Scenes.LoadAsync(SignInScene);
        });

    internal static void Build(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var popup = root.SceneObject.AddComponent<SimplePopup>(p => (p.Title, p.Body) = (dialog.Title, dialog.Text));
        Kit.Button(dialog.Buttons, "OK", ButtonStyle.Accent).Calls(popup, nameof(SimplePopup.OnOk)).AsBack().AsMain();
    }
}
