namespace Nimbo.UI;

/// <summary>The data of a clan member's row.</summary>
/// <param name="Reload">Reloads the whole list after a change that affects other rows, too.</param>
public sealed record ClanMemberUIRequest(ClanMember ClanMember, List<ClanRoleInfo> AvailableRoles, Action Reload);
