using Nimbo;

namespace ZarnTests;

public class FriendTests
{
    [Fact]
    public void A_request_is_seen_from_both_sides_until_it_is_answered()
    {
        using var town = new Town();
        var (ayla, mert, third) = (town.Join("Ayla"), town.Join("Mert"), town.Join("Third"));
        ayla.Do("SendFriendRequest", With(mert));
        Assert.Equal((false, true, false), Between(ayla, mert));
        Assert.Equal((false, false, true), Between(mert, ayla));
        town.Clock.Advance(TimeSpan.FromMinutes(1));
        third.Do("SendFriendRequest", With(mert));
        Assert.Equal(
            [ayla.Id, third.Id],
            mert.Ask<FunctionFriendsResult>("GetRequestedFriendsList", new FunctionGetFriendsListRequest()).Profiles!.Keys
        );
        Assert.Equal((0, 2), (Badge(ayla), Badge(mert)));

        mert.Do("AcceptFriendRequest", With(ayla));
        Assert.Equal(((true, false, false), (true, false, false), 1), (Between(ayla, mert), Between(mert, ayla), Badge(mert)));

        // If two players have sent each other a request, they are friends. Nobody can add a friend without a request.
        mert.Do("SendFriendRequest", With(third));
        Assert.Equal("Send a request first.", third.Refused("ForceAddFriend", With(ayla)));
        Assert.Equal(
            [mert.Id],
            ayla.Ask<FunctionFriendsResult>(
                "GetSharedFriends",
                new FunctionGetSharedFriendsRequest { WithProfileID = third.Id }
            ).Profiles!.Keys
        );
        mert.Do("RemoveFriend", With(ayla));
        Assert.Equal((false, false, false), Between(ayla, mert));

        static FunctionFriendsRequest With(Resident other) => new() { FriendProfileID = other.Id };
        static int Badge(Resident player) => player.Ask<FunctionBadgeResult>("GetFriendsBadge", new FunctionBaseRequest()).Count;
        static (bool IsFriend, bool HasAsked, bool IsAsked) Between(Resident player, Resident other) =>
            player.Ask<FunctionCheckFriendshipResult>("CheckFriendship", With(other)) is var found
                ? (found.IsFriend, found.WaitForProfileAccept, found.IsInRequestList)
                : default;
    }
}
