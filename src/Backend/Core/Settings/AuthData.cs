namespace Nimbo;

public enum LoadCatalogItems
{
    SINGLE_CALL,
    SEPARATE_CALL,
}

public enum DeviceIdDataProvider
{
    SYSTEM_UNIQUE_ID,
    PLAYFAB_DEVICE_ID,
}

public enum NewlyCreatedCheck
{
    PLAYFAB_PROPERTY,
    PROFILE_DATA_PROPERTY,
}

/// <summary>Settings of the sign-in, including the data to load with it.</summary>
public sealed class AuthData : NimboScriptable
{
    public override string ResourcePath => "Scriptable/Core/AuthData";

    public bool PreloadAccountInfo;
    public bool PreloadLevelData;
    public bool PreloadCurrency;
    public bool PreloadStatistics;
    public bool PreloadInventory;
    public bool PreloadUserData;
    public bool PreloadTitleData;
    public bool PreloadClan;
    public LoadCatalogItems LoadItemsType;
    public bool AutoGenerateRandomNickname;
    public string RandomNamePrefix = "";

    /// <summary>Whether to save the credential and sign in with it at the next start.</summary>
    public bool AutoLogin;

    public bool DisplayNameProfanityCheck;
    public DeviceIdDataProvider DeviceIdProvider;
    public NewlyCreatedCheck NewPlayerCheckSolution;
}
