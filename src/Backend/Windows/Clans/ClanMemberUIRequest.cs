namespace Nimbo.UI;

/// <summary>What a member's row shows.</summary>
public sealed record ClanMemberUIRequest(ClanMember ClanMember, List<ClanRoleInfo> AvailableRoles);
