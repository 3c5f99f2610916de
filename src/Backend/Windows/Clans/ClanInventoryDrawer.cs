namespace Nimbo.UI;

/// <summary>The items in the clan chest.</summary>
public sealed class ClanInventoryDrawer : ChestSide
{
    protected override Phrase Question => "Are you sure you want to move the item to yours inventory?";

    protected override void Request(Action<NimboGetInventoryResult> done) =>
        ClanEconomy.GetClanInventory(NimboModule.Get<NimboProfileModule>().ClanID, done);

    protected override void Move(string instanceID, Action<NimboClanTransferItemResult> done) =>
        ClanEconomy.TransferItemFromClanToProfile(instanceID, done);
}
