using System.Numerics;

namespace TrialsTests;

public class WalkTests
{
    /// <summary>Nothing of the city stands: the plan alone says where one can walk.</summary>
    [Fact]
    public void Walkers_get_from_the_start_to_the_bank_and_the_church_over_crossings_only()
    {
        NavigationSurface surface = null!;
        using var test = new CityGame(() => surface = WalkableCity.Add(new SceneObject("Walks").Transform, new CityWalks(CityPlan.Get()),
            new(40f, 20f, -370f), new(440f, 80f, 830f)));
        Assert.True(test.Until(() => surface.IsReady, 60f), "The ground isn't worked out.");
        var (net, path) = (CityPlan.Streets, new NavigationPath());
        foreach (var goal in (Vector2[])[CitySite.Bank.At(0f, -30f), CitySite.Church.At(0f, -30f), CitySite.Market.At(12f, 0f)])
        {
            var search = Navigation.FindLongPath(CityStarts.Walker(0).Position, new(goal.X, CityLand.Level(goal), goal.Y), path);
            Assert.True(test.Until(() => search.IsCompleted, 10f) && path.IsComplete, $"No way leads to {goal}.");
            for (var i = 0; i + 1 < path.Corners.Count; i++)
                for (var share = 0f; share <= 1f; share += 0.05f)
                {
                    var at = Vector3.Lerp(path.Corners[i], path.Corners[i + 1], share);
                    if (net.Nearest(new(at.X, at.Z)) is not { } spot || net.Streets[spot.Street].Kind == StreetKind.Lane
                        || spot.Distance > net.Streets[spot.Street].Kind.Half - 0.3f) continue;
                    var (from, to) = net.Stretch(spot.Street);
                    Assert.True(MathF.Min(Vector2.Distance(spot.Place, from), Vector2.Distance(spot.Place, to)) < 4f,
                        $"The way leads over the carriageway at {at}.");
                }
        }
    }
}
