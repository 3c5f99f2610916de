namespace Nimbo;

/// <summary>What the player owns, as the inventory module answers it.</summary>
public partial class NimboGetInventoryResult;
