namespace ZarnStudios;

/// <summary>Paint, rims and body parts for the player's car.</summary>
public partial class CustomizePanel : UISubPanel, ILobbyPage
{
    public static CustomizePanel? Instance;

    /// <summary>The cart, in the order in which it was filled.</summary>
    [Runtime] public List<CustomizeShopPrefab> customizeShopPrefabList = [];

    protected override void OnCreated()
    {
        Instance = this;
        base.OnCreated();
    }

    public virtual void Init() { }
}
