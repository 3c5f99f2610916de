using System.Numerics;

namespace WorldTests;

public class GuestsTests
{
    const float Room = 0.4f; // metres

    [Fact]
    public void Nobody_sits_or_stands_on_a_carriageway_or_in_somebody_else()
    {
        using var game = new TestGame();
        var net = CityPlan.Streets;
        var all = CityPlan.Get().Cells.SelectMany(static cell => CityGuests.In(cell.Column, cell.Row).ToArray()).ToArray();
        Assert.InRange(all.Count(static guest => guest.Sits), 300, 2000);
        Assert.Contains(all, static guest => guest is { Sits: true, OnlyInEvenings: false });
        foreach (var (i, guest) in all.Index())
        {
            var place = new Vector2(guest.Feet.X, guest.Feet.Z);
            if (net.Nearest(place) is { } street)
                Assert.True(street.Distance > net.Streets[street.Street].Kind.Half, $"{guest} is on the street.");
            foreach (var other in all.Skip(i + 1))
                Assert.True(Vector3.Distance(other.Feet, guest.Feet) > Room, $"{other} is in {guest}.");
        }
    }
}
