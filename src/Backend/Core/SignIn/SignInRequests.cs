namespace Nimbo;

// Requests that callers pass to the sign-in module.

public sealed class NimboMailLoginRequest
{
    public string Mail = "";
    public string Password = "";
}

public sealed class NimboUserNameLoginRequest
{
    public string UserName = "";
    public string Password = "";
}

public sealed class NimboMailRegistrationRequest
{
    public string Mail = "";
    public string UserName = "";
    public string Password = "";
    public string DisplayName = "";
}

public sealed class NimboUserNameRegistrationRequest
{
    public string UserName = "";
    public string Password = "";
    public string DisplayName = "";
}

public sealed class NimboLoginWithPlaystationRequest
{
    public string AuthCode = "";
    public int? IssuerId;
    public string RedirectUri = "";
}
