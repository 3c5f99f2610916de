namespace Nimbo.UI;

/// <summary>What a member's row shows.</summary>
/// <param name="Reload">More than this row has changed.</param>
public sealed record ClanMemberUIRequest(ClanMember ClanMember, List<ClanRoleInfo> AvailableRoles, Action Reload);
