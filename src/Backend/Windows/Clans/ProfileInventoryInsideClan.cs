namespace Nimbo.UI;

/// <summary>The player's own items that can go into the clan chest.</summary>
public sealed class ProfileInventoryInsideClan : ChestSide
{
    protected override Phrase Question => "Are you sure you want to move the item to the clan's inventory?";

    protected override void Request(Action<NimboGetInventoryResult> done) => NimboModule.Get<NimboInventoryModule>().GetInventory(done);

    /// <summary>Does nothing, because nobody else can change the player's items.</summary>
    protected override void Refresh() { }

    protected override void Move(string instanceID, Action<NimboClanTransferItemResult> done) =>
        ClanEconomy.TransferItemFromProfileToClan(instanceID, done);
}
