namespace Nimbo;

/// <summary>External sign-in providers that are linked to the account.</summary>
public sealed class AccountLinkedInfo
{
    public bool FacebookLinked;
    public bool AppleLinked;
    public bool GoogleLinked;
    public bool SteamLinked;
}

public sealed class BanDetail
{
    public string ProfileID = "";
    public bool Active;
    public string BanId = "";
    public DateTime? Created;
    public DateTime? Expires;
    public string Reason = "";
}
