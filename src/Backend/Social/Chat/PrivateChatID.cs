namespace Nimbo;

/// <summary>How the chat between two players is called: by both their ids, so that each finds it.</summary>
public static class PrivateChatID
{
    public static string Of(string profileID, string otherProfileID) =>
        string.CompareOrdinal(profileID, otherProfileID) <= 0 ? profileID + otherProfileID : otherProfileID + profileID;
}
