using Nimbo;

namespace ZarnServices;

sealed record Membership(string Player, string Clan, string Role, DateTime Joined)
{
    /// <summary>Refuses the call if the member's role doesn't have the permission.</summary>
    public void Demand(PlayerCall call, ClanRolePermission permission)
    {
        if (!call.Content.Clans.HasPermissionForAction(Role, permission))
            throw new Refusal("Your clan role doesn't allow that.", ErrorCode.NOT_ENOUGH_RIGHTS);
    }

    public void DemandOwner()
    {
        if (!ClanMetaData.IsAdminRole(Role))
            throw new Refusal("Only the clan's owner can do that.", ErrorCode.NOT_ENOUGH_RIGHTS);
    }
}
