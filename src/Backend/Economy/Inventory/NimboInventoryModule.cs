namespace Nimbo;

public sealed class NimboInventoryModule : NimboModule
{
    protected override void Init()
    {
        Get<NimboAuthModule>();
        Get<NimboProfileModule>();
        Get<NimboItemsModule>();
    }

    /// <summary>Other modules post items that the backend has granted.</summary>
    public void AddRequest(List<NimboInventoryItem> items) { }
}
