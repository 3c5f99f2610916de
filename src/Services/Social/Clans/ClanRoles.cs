using Nimbo;

namespace ZarnServices;

/// <summary>Roles of clan members, and what they allow. The owner may do everything.</summary>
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

    /// <summary>Returns the role's rank. 0 is the owner; a higher number is a lower rank.</summary>
    public static int RankOf(PlayerCall call, string role) => call.Content.Clans.GetRoleList().FindIndex(one => one.RoleID == role);

    public static ClanRoleInfo Get(PlayerCall call, string role) =>
        call.Content.Clans.GetRoleList().Find(one => one.RoleID == role)
        ?? throw new Refusal("There's no such role.", ErrorCode.INVALID_INPUT);
}
