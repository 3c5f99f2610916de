namespace Nimbo;

public class BaseAuthResult : NimboBaseResult
{
    public string ProfileID = "";
}

public sealed class NimboLoginResult : BaseAuthResult
{
    public bool IsNew;
    public LoginResult? Result;

    /// <summary>Set only if the credential is saved for the next start.</summary>
    public BaseCredential? Credential;

    public GetCatalogItemsResult? ItemsResult;
    public Dictionary<string, string>? ItemsCategoryData;
}
