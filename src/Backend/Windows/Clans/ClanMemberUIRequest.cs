namespace Nimbo.UI;

/// <summary>The data of a clan member's row.</summary>
public sealed record ClanMemberUIRequest(ClanMember ClanMember, List<ClanRoleInfo> AvailableRoles);
