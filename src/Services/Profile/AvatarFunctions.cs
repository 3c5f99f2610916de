using Nimbo;

namespace ZarnServices;

/// <summary>The built-in avatars: which exist, which the player owns, and which is selected.</summary>
[CloudFunctions]
static class AvatarFunctions
{
    sealed class OwnedAvatars
    {
        public List<string> Ids = [];
    }

    const string StateName = "avatars";

    [ReadsOthers]
    public static ExecuteResult<string> GetProfileAvatarID(PlayerCall call, FunctionBaseRequest body) =>
        new() { Result = call.Players.Get(body.ProfileID!).AvatarId };

    public static AvatarsTable GetProfileAvatarTable(PlayerCall call, FunctionBaseRequest body) => call.Content.Avatars;

    public static AvatarsTableWithStates GetProfileAvatarTableWithStates(PlayerCall call, FunctionBaseRequest body) => States(call);

    public static FunctionUpdateAvatarIDResult UpdateProfileAvatarID(PlayerCall call, FunctionIDRequest body)
    {
        if (!State(call, body.ID).IsAvailable)
            throw new Refusal("That picture isn't available yet.", ErrorCode.AVATAR_NOT_AVAILABLE);
        call.Players.SetAvatarId(call.Player, body.ID);
        return new() { SelectedAvatarID = body.ID, UpdatedStates = States(call) };
    }

    public static FunctionPurchaseAvatarResult PurchaseProfileAvatar(PlayerCall call, FunctionIDRequest body)
    {
        var avatar = State(call, body.ID);
        if (avatar is not { Purchasable: true, Price: { } price } || !price.IsValid())
            throw new Refusal("That picture isn't for sale.", ErrorCode.AVATAR_HAS_NO_PRICE);
        if (avatar.Purchased)
            throw new Refusal("You already have that picture.", ErrorCode.ALREADY_PURCHASED);
        call.Wallet.Subtract(call.Player, price.CurrencyID, price.CurrencyValue);
        Own(call, body.ID);
        return new()
        {
            PurchasedAvatarID = body.ID,
            UpdatedStates = States(call),
            AvatarPrice = price,
        };
    }

    [InternalOnly]
    public static FunctionGrantAvatarResult GrantProfileAvatar(PlayerCall call, FunctionIDRequest body)
    {
        if (!State(call, body.ID).Purchased)
            Own(call, body.ID);
        return new() { GrantedAvatarID = body.ID, UpdatedStates = States(call) };
    }

    static void Own(PlayerCall call, string id)
    {
        var owned = call.State<OwnedAvatars>(StateName);
        owned.Ids.Add(id);
        call.SaveState(StateName, owned);
    }

    static NimboAvatarState State(PlayerCall call, string id) =>
        States(call).AvatarStates.Find(avatar => avatar.ID == id)
        ?? throw new Refusal($"There is no avatar \"{id}\".", ErrorCode.AVATAR_NOT_FOUND);

    static AvatarsTableWithStates States(PlayerCall call)
    {
        var owned = call.State<OwnedAvatars>(StateName).Ids;
        var level = Levels.Of(call, call.Player).CurrentLevel;
        var worn = call.Players.Get(call.Player).AvatarId;
        return new()
        {
            AvatarStates =
            [
                .. call.Content.Avatars.Avatars.Select(avatar =>
                {
                    var state = avatar.ToState();
                    state.Purchased = owned.Contains(avatar.ID);
                    state.Selected = avatar.ID == worn;
                    state.LockedByLevel = avatar.HasLevelLimit && level < avatar.LevelLimit;
                    state.IsAvailable = state.Purchased || !avatar.Purchasable && !state.LockedByLevel;
                    return state;
                }),
            ],
        };
    }
}
