namespace Nimbo.UI;

/// <summary>The clan chest, beside the player's own items that can go into it.</summary>
public sealed class ClanInventoryScreen : BaseClanScreen
{
    [Authored]
    public ProfileInventoryInsideClan ProfileInventory = null!;

    [Authored]
    public ClanInventoryDrawer ClanInventory = null!;

    protected override void OnStart() => ProfileInventory.UpdateRequest = ClanInventory.UpdateRequest = UpdateRequest;

    public void UpdateRequest()
    {
        ProfileInventory.Reload();
        ClanInventory.Reload();
    }

    internal static ClanInventoryScreen Add(Component window) => Add<ClanInventoryScreen>(window, "CHEST", static (area, screen) =>
        {
            var sides = Kit.Row(area, "Sides", 20f).Filling();
            screen.ClanInventory = ChestSide.Add<ClanInventoryDrawer>(sides, "In the chest", "The chest is empty.");
            screen.ProfileInventory = ChestSide.Add<ProfileInventoryInsideClan>(
                sides,
                "Yours",
                "Nothing to give yet. You get parts from boxes and by leveling up."
            );
        });
}
