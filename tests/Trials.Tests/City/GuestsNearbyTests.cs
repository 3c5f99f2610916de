using System.Numerics;
using Rigwork;

namespace TrialsTests;

public class GuestsNearbyTests
{
    /// <summary>
    /// The number of animated figures is limited. The player first stops beside the crowd, so that other people already use all of them.
    /// </summary>
    [Fact]
    public void In_a_crowded_market_everybody_close_to_the_player_is_visible()
    {
        const float close = 5f;
        using var test = new TestGame(frameSeconds: 0.1f);
        test.Game.Window = new Unseen();
        VehicleContent.Register(test.Game);
        var car = CarFactory.Build(CarDesigns.Default, default);
        car.Rigidbody!.IsKinematic = true;
        VehicleManager.GetOrCreateInstance()!.PlayerTarget = car;
        var nearby = new SceneObject("Guests").AddComponent<GuestsNearby>();
        CityGuest[] guests = [.. GuestsAround(CitySite.Market.Ground)];
        var crowded = guests.MaxBy(one => guests.Count(other => Vector3.Distance(one.Feet, other.Feet) < close)).Feet;
        foreach (var place in (Vector3[])[crowded + 12f * Vector3.UnitX, crowded])
            for (var i = 0; i < 30; i++)
            {
                car.Transform.Position = place; // Without ground, the car would fall.
                test.Frames(1);
            }
        Assert.All(guests.Where(one => Vector3.Distance(one.Feet, crowded) < close), one =>
            Assert.Contains(nearby.Shown, shown => shown.Guest == one)
        );
    }

    static IEnumerable<CityGuest> GuestsAround(Vector3 position)
    {
        var (column, row) = CityCell.At(position);
        for (var x = column - 1; x <= column + 1; x++)
        for (var z = row - 1; z <= row + 1; z++)
            foreach (var guest in CityGuests.In(x, z).ToArray())
                if (guest.IsThere)
                    yield return guest;
    }
}
