using Nimbo;

namespace ZarnServices;

/// <summary>What members may do. The owner may do everything.</summary>
public static class ClanRoles
{
    public const string Officers = "officers";

    public static List<ClanRoleInfo> Usual() =>
        [
            new() { RoleID = ClanMetaData.AdminRoleID, DisplayName = ClanMetaData.DefaultAdminDisplayName },
            new()
            {
                RoleID = Officers,
                DisplayName = "Officer",
                RolePermissions =
                [
                    ClanRolePermission.SEND_INVITE,
                    ClanRolePermission.PUT_TO_CLAN_INVENTORY,
                    ClanRolePermission.CLAIM_CLAN_INVENTORY_ITEM,
                    ClanRolePermission.ACCEPT_JOIN_REQUEST,
                    ClanRolePermission.KICK_MEMBER,
                    ClanRolePermission.CHANGE_META_DATA,
                ],
            },
            new()
            {
                RoleID = ClanMetaData.MemberRoleID,
                DisplayName = ClanMetaData.DefaultMemberDisplayName,
                RolePermissions =
                [
                    ClanRolePermission.SEND_INVITE,
                    ClanRolePermission.PUT_TO_CLAN_INVENTORY,
                    ClanRolePermission.CLAIM_CLAN_INVENTORY_ITEM,
                ],
            },
        ];

    /// <summary>0 is the owner; a smaller number is above.</summary>
    public static int RankOf(PlayerCall call, string role) => call.Content.Clans.GetRoleList().FindIndex(one => one.RoleID == role);

    public static ClanRoleInfo Get(PlayerCall call, string role) =>
        call.Content.Clans.GetRoleList().Find(one => one.RoleID == role)
        ?? throw new Refusal("There is no such role.", ErrorCode.INVALID_INPUT);
}
