using System.Numerics;

namespace WorldTests;

public class GuestsTests
{
    const float MinDistance = 0.4f; // In meters.

    [Fact]
    public void People_stay_off_the_roadway_and_out_of_each_other()
    {
        using var game = new TestGame();
        var net = CityPlan.Streets;
        var all = CityPlan.Get().Cells.SelectMany(static cell => CityGuests.In(cell.Column, cell.Row).ToArray()).ToArray();
        Assert.InRange(all.Count(static guest => guest.Sits), 300, 2000);
        Assert.Contains(all, static guest => guest is { Sits: true, OnlyInEvenings: false });
        foreach (var (i, guest) in all.Index())
        {
            var position = new Vector2(guest.Feet.X, guest.Feet.Z);
            if (net.Nearest(position) is { } street)
                Assert.True(street.Distance > net.Streets[street.Street].Kind.Half, $"{guest} is on the street.");
            foreach (var other in all.Skip(i + 1))
                Assert.True(Vector3.Distance(other.Feet, guest.Feet) > MinDistance, $"{other} is in {guest}.");
        }
    }

    [Fact]
    public void Crossings_downtown_have_people_and_no_lookalikes_side_by_side()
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
            .Where(node => net.HasCrossing(node) && corners.All(corner => CityMap.At(net.Nodes[node] + corner) == District.Center))
            .Select(node => all.Where(guest => Vector2.Distance(new(guest.Feet.X, guest.Feet.Z), net.Nodes[node]) < around).ToArray())
            .ToArray();
        Assert.NotEmpty(crossings);
        Assert.All(crossings, static crossing => Assert.True(crossing.Length >= 4));
        foreach (var crossing in crossings)
        foreach (var (i, guest) in crossing.Index())
            Assert.DoesNotContain(crossing.Skip(i + 1), other =>
                other.Look == guest.Look && Vector3.Distance(other.Feet, guest.Feet) < apart
            );
    }
}
