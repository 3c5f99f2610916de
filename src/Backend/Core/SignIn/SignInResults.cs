namespace Nimbo;

public class BaseAuthResult : NimboBaseResult
{
    public string ProfileID = "";
}

public sealed class NimboLoginResult : BaseAuthResult
{
    public bool IsNew;
    public LoginResult? Result;

    /// <summary>Only when the credential is kept for the next start.</summary>
    public BaseCredential? Credential;
    public GetCatalogItemsResult? ItemsResult;
    public Dictionary<string, string>? ItemsCategoryData;
}
