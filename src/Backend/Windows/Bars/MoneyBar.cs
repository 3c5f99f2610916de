namespace Nimbo;

/// <summary>The player's balances; each label is found by its plate's name, the currency's code.</summary>
public sealed class MoneyBar : Component
{
    [Authored] public TextLabel[] Labels = null!;

    protected override void OnEnabled()
    {
        var money = NimboModule.Get<NimboCurrencyModule>();
        Hear(money.OnCurrencyUpdated, Show);
        foreach (var label in Labels) Show(money.GetFromCache(label.Transform.Parent!.Name));
    }

    void Show(NimboCurrency currency)
    {
        foreach (var label in Labels)
            if (label.Transform.Parent!.Name == currency.Code) label.Text = currency.Value.ToString("N0");
    }
}
