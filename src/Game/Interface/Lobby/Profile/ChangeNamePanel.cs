using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>The dialog to change the name that other players see. The service decides which names are allowed.</summary>
public sealed class ChangeNamePanel : UISubPanel
{
    const int MaxNameLength = 25;

    [Authored]
    public InputField inputField = null!;

    [Authored]
    public Button changeNameButton = null!;

    [Authored]
    public Button cancelNameButton = null!;

    static NimboProfileModule Profile => NimboModule.Get<NimboProfileModule>();

    protected override void OnEnabled()
    {
        Hear(changeNameButton.OnClick, UpdateNickname);
        Hear(inputField.OnSubmitted, _ => UpdateNickname());
        Hear(cancelNameButton.OnClick, Hide);
    }

    public void Init()
    {
        inputField.Text = Profile.DisplayName;
        EditName();
    }

    void EditName()
    {
        if (!IsDestroyed && inputField.IsInteractable)
            Game.Current.Interface.Focused = inputField;
    }

    public void UpdateNickname()
    {
        if (inputField.Text.Length == 0)
            new PopupViewer().ShowSimplePopup(new("Error", "Invalid inputs", EditName));
        else
            Profile.UpdateDisplayName(inputField.Text, result =>
            {
                if (!result.ShowError(EditName) && !IsDestroyed)
                    Hide();
            });
    }

    public override void Hide()
    {
        base.Hide();
        SceneObject.SetActive(false);
    }

    /// <summary>Adds the dialog above the top bar, because the dialog's back button must take precedence over the bar's.</summary>
    public static ChangeNamePanel Add()
    {
        var root = Kit.Area(Kit.Canvas("Change name dialog", TopPanel.CanvasOrder + 1), "Dialog").Filling();
        var dialog = Kit.Dialog(root, "Your name", "Other players see it in races.", name: "Veil");
        dialog.Content.SceneObject.SetActive(true);
        var input = Kit.Input(dialog.Content, "Name", limit: MaxNameLength, name: "New name");
        var cancel = Kit.Button(dialog.Buttons, "Cancel", ButtonStyle.Quiet).AsBack();
        var save = Kit.Button(dialog.Buttons, "Save", ButtonStyle.Accent).AsMain();
        return root
            .SceneObject.AddComponent<ChangeNamePanel>(p => (p.inputField, p.changeNameButton, p.cancelNameButton) = (input, save, cancel))
            .Hidden();
    }
}
