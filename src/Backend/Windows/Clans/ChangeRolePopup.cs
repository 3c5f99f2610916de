namespace Nimbo.UI;

/// <summary>Lets the player choose a role for a clan member.</summary>
public sealed class ChangeRolePopup : Popup
{
    [Authored]
    public DropDown RoleDropdown = null!;

    [Runtime]
    public Action<string>? SelectAction { get; private set; }

    [Runtime]
    public Action? CancelAction { get; private set; }

    [Runtime]
    public List<ClanRoleInfo> Roles { get; private set; } = [];

    public void Setup(ChangeRolePopupRequest request)
    {
        BeginRequest();
        Roles = request.Roles;
        SelectAction = request.SelectAction;
        CancelAction = request.CancelAction;
        RoleDropdown.SetOptions(Roles.Select(static role => Localization.Text(role.DisplayName)));
        RoleDropdown.Value = Math.Max(Roles.FindIndex(role => role.RoleID == request.CurrentRoleID), 0);
    }

    public void SaveHandler() => Answer(() => SelectAction?.Invoke(Roles[RoleDropdown.Value].RoleID));

    public void NoHandler() => Answer(CancelAction);

    public void Clear() => (SelectAction, CancelAction) = (null, null);

    internal static void Build(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "Change role", "", name: "Veil");
        dialog.Text.Hidden();
        dialog.Content.SceneObject.SetActive(true);
        var roles = Kit.DropDown(dialog.Content, 0).Sized(0f, Sizes.ButtonHeight).Named("Role");
        var popup = root.SceneObject.AddComponent<ChangeRolePopup>(p => p.RoleDropdown = roles);
        Kit.Button(dialog.Buttons, "Cancel", ButtonStyle.Quiet).Calls(popup, nameof(NoHandler)).AsBack();
        Kit.Button(dialog.Buttons, "Save", ButtonStyle.Accent).Calls(popup, nameof(SaveHandler)).AsMain();
    }
}
