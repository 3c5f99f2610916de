namespace Nimbo.UI;

/// <summary>Shows the money of the player's clan.</summary>
public sealed class ClanCurrencyPanel : Component
{
    public CurrencyDisplayOptions DisplayOption;
    public string[] SelectedCurrencies = [];

    [Runtime]
    public CurrencyPrefabs Prefabs { get; private set; } = null!;

    [Runtime]
    public IClanEconomy ClanEconomy { get; private set; } = null!;

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    [Runtime]
    public Dictionary<string, CurrencyItem> CurrenciesUI { get; } = [];

    protected override void OnCreated()
    {
        Prefabs = NimboScriptable.Get<CurrencyPrefabs>();
        ClanEconomy = NimboModule.Get<NimboClanModule>();
        Profile = NimboModule.Get<NimboProfileModule>();
    }

    protected override void OnEnabled()
    {
        if (Profile.ExistInClan)
            ClanEconomy.GetClanCurrencies(Profile.ClanID, OnCurrenciesGet);
    }

    public void OnCurrenciesGet(NimboGetCurrenciesResult answer)
    {
        if (answer.IsSuccess && !IsDestroyed)
            SpawnItems(GetSelectedCurrencies(answer.Currencies));
    }

    public Dictionary<string, NimboCurrency> GetSelectedCurrencies(Dictionary<string, NimboCurrency> all) =>
        DisplayOption == CurrencyDisplayOptions.ALL ? all : all.Where(one => SelectedCurrencies.Contains(one.Key)).ToDictionary();

    public void SpawnItems(Dictionary<string, NimboCurrency> currencies)
    {
        foreach (var currency in currencies.Values)
        {
            if (!CurrenciesUI.TryGetValue(currency.Code, out var item))
            {
                item = SceneObject.Instantiate(Prefabs.CurrencyItem, Transform).GetComponent<CurrencyItem>()!;
                item.GetComponent<Button>()!.Enabled = false; // A click would open the page for the player's own money.
                item.BGImage!.CatchesPointer = false;
                CurrenciesUI[currency.Code] = item;
            }
            item.Display(currency);
            // Clans usually have none: their members share parts.
            item.SceneObject.SetActive(currency.Value > 0);
        }
    }
}
