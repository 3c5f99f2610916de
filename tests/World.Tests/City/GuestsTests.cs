using System.Numerics;

namespace WorldTests;

public class GuestsTests
{
    const float Room = 0.4f; // In meters.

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

    [Fact]
    public void At_each_crossing_of_the_centre_people_stand_and_nobody_beside_his_double()
    {
        using var game = new TestGame();
        const float around = 20f;
        const float apart = 8f;
        // Skip crossings on the district's border: they have people on one side only.
        Vector2[] corners = [new(around), new(-around), new(around, -around), new(-around, around)];
        var net = CityPlan.Streets;
        var all = CityPlan.Get().Cells.SelectMany(static cell => CityGuests.In(cell.Column, cell.Row).ToArray()).ToArray();
        var crossings = Enumerable
            .Range(0, net.Nodes.Count)
            .Where(node => net.HasCrossing(node) && corners.All(corner => CityMap.At(net.Nodes[node] + corner) == District.Centre))
            .Select(node => all.Where(guest => Vector2.Distance(new(guest.Feet.X, guest.Feet.Z), net.Nodes[node]) < around).ToArray())
            .ToArray();
        Assert.NotEmpty(crossings);
        Assert.All(crossings, static there => Assert.True(there.Length >= 4));
        foreach (var there in crossings)
        foreach (var (i, guest) in there.Index())
            Assert.DoesNotContain(there.Skip(i + 1), other => other.Look == guest.Look && Vector3.Distance(other.Feet, guest.Feet) < apart);
    }
}
