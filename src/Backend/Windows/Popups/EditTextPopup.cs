namespace Nimbo.UI;

/// <summary>Lets the player edit a text. The caller validates it.</summary>
public sealed class EditTextPopup : Popup
{
    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public InputField Input = null!;

    [Runtime]
    public Action<string>? SaveAction { get; set; }

    [Runtime]
    public Action? CancelAction { get; set; }

    public void Setup(EditTextPopupRequest request)
    {
        BeginRequest();
        Title.Say(request.Title);
        Input.CharacterLimit = request.Limit;
        Input.Text = request.InitialInput;
        SaveAction = request.SaveAction;
        CancelAction = request.CancelAction;
        Input.Offer();
    }

    public void SaveHandler() => Answer(() => SaveAction?.Invoke(Input.Text));

    public void NoHandler() => Answer(CancelAction);

    internal static void Build(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        dialog.Text.Hidden();
        dialog.Content.SceneObject.SetActive(true);
        var input = Kit.Input(dialog.Content, "", name: "Input");
        var popup = root.SceneObject.AddComponent<EditTextPopup>(p => (p.Title, p.Input) = (dialog.Title, input));
        input.Submits(popup, nameof(EditTextPopup.SaveHandler));
        Kit.Button(dialog.Buttons, "Cancel", ButtonStyle.Quiet).Calls(popup, nameof(EditTextPopup.NoHandler)).AsBack();
        Kit.Button(dialog.Buttons, "Save", ButtonStyle.Accent).Calls(popup, nameof(EditTextPopup.SaveHandler)).AsMain();
    }
}
