using System.Numerics;

namespace WorldTests;

public class SightLinesTests
{
    /// <summary>People on the same sidewalk see each other along its whole length, even if they walk close to the houses.</summary>
    [Fact]
    public void People_on_the_same_sidewalk_see_each_other()
    {
        using var game = new TestGame();
        var (net, sights) = (CityPlan.Streets, SightLines.OfCity);
        Assert.All(net.Edges, edge =>
        {
            var beside = edge.Toward * (net.Streets[edge.Street].Kind.SidewalkWidth - 0.4f);
            Assert.False(sights.IsHidden(edge.From + beside, edge.To + beside, beside: 0f), $"from {edge.From} to {edge.To}");
        });
    }

    [Theory]
    [InlineData(8, 5)]
    [InlineData(12, 5)]
    public void Nobody_sees_through_a_block(int column, int row)
    {
        using var game = new TestGame();
        var (west, east) = (CityMap.Corner(column, row + 0.5f), CityMap.Corner(column + 1, row + 0.5f));
        Assert.True(SightLines.OfCity.IsHidden(west, east, beside: 5f));
    }
}
