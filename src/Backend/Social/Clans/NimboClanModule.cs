namespace Nimbo;

public sealed class NimboClanModule : NimboModule
{
    public string ClanID { get; private set; } = "";
    public string ClanRoleID { get; private set; } = "";
    public ClanEntity? ClanEntity { get; private set; }
    public bool ExistInClan => ClanID.Length > 0;

    /// <summary>Sign-in hands over the player's clan; sends nothing and raises nothing.</summary>
    public void ParseClanInfo(string? clanID, string? roleID, ClanEntity? clanEntity) =>
        (ClanID, ClanRoleID, ClanEntity) = (clanID ?? "", roleID ?? "", clanEntity);
}
