using System.Globalization;
using Nimbo;

namespace ZarnContent;

/// <summary>A simple resource and some cash make one of the next stage, cheaper than the workshop sells it.</summary>
static class RecipeItems
{
    const uint Pieces = 1;
    /// <summary>Of the difference in the workshop.</summary>
    const float CashPart = 0.5f;
    /// <summary>After so many the recipe has paid for itself.</summary>
    const uint Uses = 6;
    const int FirstStage = 2, LastStage = 6;

    static readonly (string Id, string From, string To, uint Cash)[] Table =
        [.. (from part in UpgradeItems.Keys from stage in Enumerable.Range(FirstStage + 1, LastStage - FirstStage) select (part, stage))
            .Select((one, i) => (string.Create(CultureInfo.InvariantCulture, $"recipe_{i + 1}"), $"{one.part}{one.stage - 1}1",
                $"{one.part}{one.stage}1", CashOf(one.stage)))];

    static uint CashOf(int stage) =>
        (uint)((UpgradeItems.ResourceCash[stage - FirstStage] - UpgradeItems.ResourceCash[stage - FirstStage - 1]) * CashPart);

    public static IEnumerable<CatalogItem> Make(IReadOnlyDictionary<string, CatalogItem> resources) => Table.Select(recipe =>
        CatalogEntry.WithData(recipe.Id, $"Recipe: {resources[recipe.To].DisplayName}", "recipe",
            $"Takes {resources[recipe.From].DisplayName}", new() { ["CR"] = recipe.Cash * Uses },
            new NimboDefaultData { IsRecipe = true }));

    public static NimboRecipeContainer MakeTable() => new()
    {
        Recipes = Table.ToDictionary(recipe => recipe.Id,
            recipe => new NimboItemRecipe { ItemIdToGraft = recipe.To, ItemsDependencies = new() { [recipe.From] = Pieces },
            CurrencyDependecies = new() { ["CR"] = recipe.Cash } }),
    };
}
