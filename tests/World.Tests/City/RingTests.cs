using System.Numerics;
using ZarnWorld;

namespace WorldTests;

public class RingTests
{
    [Fact]
    public void Overpasses_are_far_apart_all_around_the_ring()
    {
        const float minDistance = 600f;
        using var game = new TestGame();
        var root = new SceneObject("Ring").Transform;
        RingStretches.Build(root);
        Vector3[] overpasses =
        [
            .. Enumerable
                .Range(0, root.ChildCount)
                .Select(root.GetChild)
                .Where(static child => child.SceneObject.Name == Overpass.Model.Name)
                .Select(static child => child.Position),
        ];
        Assert.InRange(overpasses.Length, 3, 12);
        foreach (var (i, one) in overpasses.Index())
        foreach (var other in overpasses[..i])
            Assert.True(Vector3.Distance(one, other) > minDistance, $"{one} and {other}");
    }
}
