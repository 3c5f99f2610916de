/*
 * Holds the arguments of the module's operations. New constraints have every flag off, so callers
 * set the flags they need or use Default or Full.
 */
namespace Nimbo;

// Requests that callers pass to the profile module.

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
