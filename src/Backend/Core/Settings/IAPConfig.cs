namespace Nimbo;

public sealed class IAPConfig : NimboScriptable
{
    public override string ResourcePath => "Scriptable/Core/IAPConfig";

    public bool EnableIAP;
    public List<NimboExternalProduct> ExternalIDs = [];
}

public sealed class NimboExternalProduct
{
    public string ProductID = "";
}
