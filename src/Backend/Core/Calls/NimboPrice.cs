namespace Nimbo;

public sealed class NimboPrice
{
    /// <summary>A currency code, or "RM" for real money in cents.</summary>
    public string CurrencyID = "";

    public int CurrencyValue;

    public bool IsValid() => !string.IsNullOrEmpty(CurrencyID);
}
