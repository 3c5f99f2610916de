namespace Nimbo;

public sealed class CurrencyConfigData : NimboScriptable
{
    public override string ResourcePath => "Scriptable/Core/CurrencyConfigData";

    /// <summary>Icon for real-money prices.</summary>
    public Sprite? RMCurrencyIcon;
}
