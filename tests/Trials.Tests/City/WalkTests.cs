using System.Numerics;

namespace TrialsTests;

public class WalkTests
{
    /// <summary>Only the city's plan determines where people can walk, not the objects in the scene.</summary>
    [Fact]
    public void Walkers_reach_all_sights_using_only_crossings()
    {
        NavigationSurface surface = null!;
        using var test = new CityGame(() =>
            surface = WalkableCity.Add(
                new SceneObject("Walks").Transform,
                new CityWalks(CityPlan.Get()),
                new(75f, 40f, -50f),
                new(1700f, 160f, 1850f)
            )
        );
        Assert.True(test.Until(() => surface.IsReady, 300f), "The ground isn't worked out.");
        var (net, path) = (CityPlan.Streets, new NavigationPath());
        var onPier = CityMap.Corner(15f, 0f) - new Vector2(0f, 100f);
        foreach (
            var goal in (Vector3[])
                [
                    InFrontOf(CitySite.PoliceOffice),
                    InFrontOf(CitySite.Bank),
                    InFrontOf(CitySite.Church),
                    InFrontOf(CitySite.Lookout),
                    new(onPier.X, CityLand.Quay, onPier.Y),
                ]
        )
        {
            var search = Navigation.FindLongPath(CityStarts.Walker(0).Position, goal, path);
            Assert.True(test.Until(() => search.IsCompleted, 10f) && path.IsComplete, $"No way leads to {goal}.");
            for (var i = 0; i + 1 < path.Corners.Count; i++)
            for (var share = 0f; share <= 1f; share += 0.05f)
            {
                var at = Vector3.Lerp(path.Corners[i], path.Corners[i + 1], share);
                if (
                    net.Nearest(new(at.X, at.Z)) is not { } spot
                    || net.Streets[spot.Street].Kind == StreetKind.Lane
                    || spot.Distance > net.Streets[spot.Street].Kind.Half - 0.3f
                )
                    continue;
                var (from, to) = net.Stretch(spot.Street);
                Assert.True(
                    MathF.Min(Vector2.Distance(spot.Place, from), Vector2.Distance(spot.Place, to)) < 4f,
                    $"The way leads over the carriageway at {at}."
                );
            }
        }
    }

    static Vector3 InFrontOf(CitySite site)
    {
        var place = site.At(0f, -30f);
        return new(place.X, CityLand.Level(place), place.Y);
    }
}
