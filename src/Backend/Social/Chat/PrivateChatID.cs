namespace Nimbo;

/// <summary>The ID of a private chat: both profile IDs, in an order that is the same for both players.</summary>
public static class PrivateChatID
{
    public static string Of(string profileID, string otherProfileID) =>
        string.CompareOrdinal(profileID, otherProfileID) <= 0 ? profileID + otherProfileID : otherProfileID + profileID;
}
