namespace Nimbo.UI;

/// <summary>Shows the money bar while its scene runs.</summary>
public sealed class MoneyBarVisibility : Component
{
    protected override void OnStart() => CurrencyPanel.ShowBar();

    protected override void OnDisabled()
    {
        if (CurrencyPanel.Instance)
            CurrencyPanel.Instance.IsShown = false;
    }
}
