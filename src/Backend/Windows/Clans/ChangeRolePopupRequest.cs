namespace Nimbo.UI;

public record struct ChangeRolePopupRequest(
    string CurrentRoleID,
    List<ClanRoleInfo> Roles,
    Action<string>? SelectAction,
    Action? CancelAction = null
);
