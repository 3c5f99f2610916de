namespace Nimbo;

// Requests that callers of the profile module fill.

public sealed class NimboGetProfileRequest : NimboBaseRequest
{
    public NimboProfileConstraints Constraints = new();
}

public sealed class NimboGetProfilesRequest
{
    public string[] ProfilesIDs = [];
    public NimboProfileConstraints Constraints = new();
}

public sealed class NimboBanProfileRequest : NimboBaseRequest
{
    public string ProfileIDToBan = "";
    public string Reason = "";
    public uint BanHours;
}
