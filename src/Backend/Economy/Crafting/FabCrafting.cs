/*
 * Turns recipe and upgrade operations into backend calls, which NimboCraftingModule reports. Most
 * of them send a profile ID and one other ID to an Azure function through a shared helper. Raising
 * a car part runs a PlayFab cloud script instead, whose answer has to be read from JSON.
 */
namespace Nimbo;

/// <summary>Creates the requests about recipes and upgrades.</summary>
public sealed class FabCrafting : FabExecuter
{
    public BackendCall<FunctionGetRecipeDepencencyState> GetRecipeDependencyState(string profileID, string recipeID) =>
        Call<FunctionGetRecipeDepencencyState>(AzureFunctions.GetRecipeDependencyState, profileID, recipeID);

    /// <summary>
    /// Takes the ID of a recipe in the inventory, whereas CraftItemWithoutRecipe takes a catalog
    /// ID.
    /// </summary>
    public BackendCall<FunctionCraftFromRecipeResult> CraftItemFromRecipe(string profileID, string recipeInstanceID) =>
        Call<FunctionCraftFromRecipeResult>(AzureFunctions.CraftItemFromRecipe, profileID, recipeInstanceID);

    public BackendCall<FunctionCraftFromRecipeResult> CraftItemWithoutRecipe(string profileID, string recipeID) =>
        Call<FunctionCraftFromRecipeResult>(AzureFunctions.CraftItemWithoutRecipe, profileID, recipeID);

    public BackendCall<FunctionGetNextUpgradeStateResult> GetItemNextUpgradeState(string profileID, string instanceID) =>
        Call<FunctionGetNextUpgradeStateResult>(AzureFunctions.GetItemNextUpgradeState, profileID, instanceID);

    public BackendCall<FunctionUpgradeItemResult> UpgradeItemWithNextState(string profileID, string instanceID) =>
        Call<FunctionUpgradeItemResult>(AzureFunctions.UpgradeItemWithNextState, profileID, instanceID);

    /// <summary>
    /// Needs no profile ID, since PlayFab runs the script for the player who is logged in. The
    /// parameter names must stay as the script reads them. The script's return value arrives as
    /// untyped JSON, so its raw text is parsed into PartRaiseResult.
    /// </summary>
    public BackendCall<PartRaiseResult> RaisePart(string levelItemID, NimboPrice price) =>
        BackendCall
            .ToClient<ExecuteCloudScriptRequest, ExecuteCloudScriptResult>(
                PlayFabClientAPI.ExecuteCloudScript,
                new()
                {
                    FunctionName = "raisePart",
                    FunctionParameter = new Dictionary<string, object>
                    {
                        ["partLevel"] = levelItemID,
                        ["currency"] = price.CurrencyID,
                        ["price"] = price.CurrencyValue,
                    },
                }
            )
            .Select(static answer => JsonPlugin.FromAnswer<PartRaiseResult>(answer.FunctionResult!.Value.GetRawText()));

    /// <summary>
    /// The ID may belong to a catalog item or to an owned instance. Only the function's name
    /// decides which, so a mix-up wouldn't show at compile time.
    /// </summary>
    static BackendCall<T> Call<T>(string function, string profileID, string id) =>
        BackendCall.ToFunction<T>(function, new FunctionIDRequest { ProfileID = profileID, ID = id });
}
