using System.Globalization;
using Nimbo;

namespace ZarnContent;

/// <summary>Three simple resources and some cash make one of the next stage.</summary>
static class RecipeItems
{
    const uint Pieces = 3;
    const int FirstStage = 2, LastStage = 6;

    static readonly (string Id, string From, string To, uint Cash)[] Table =
        [.. (from part in UpgradeItems.Keys from stage in Enumerable.Range(FirstStage + 1, LastStage - FirstStage) select (part, stage))
            .Select((one, i) => (string.Create(CultureInfo.InvariantCulture, $"recipe_{i + 1}"), $"{one.part}{one.stage - 1}1",
                $"{one.part}{one.stage}1", (uint)(50 * (one.stage - FirstStage))))];

    public static IEnumerable<CatalogItem> Make(IReadOnlyDictionary<string, CatalogItem> resources) => Table.Select(recipe =>
        CatalogEntry.WithData(recipe.Id, $"Recipe: {resources[recipe.To].DisplayName}", "recipe",
            $"{Pieces} {resources[recipe.From].DisplayName}", new() { ["CR"] = recipe.Cash * 10 },
            new NimboDefaultData { IsRecipe = true }));

    public static NimboRecipeContainer MakeTable() => new()
    {
        Recipes = Table.ToDictionary(recipe => recipe.Id,
            recipe => new NimboItemRecipe { ItemIdToGraft = recipe.To, ItemsDependencies = new() { [recipe.From] = Pieces },
            CurrencyDependecies = new() { ["CR"] = recipe.Cash } }),
    };
}
