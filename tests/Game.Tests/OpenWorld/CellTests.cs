using System.Numerics;

namespace GameTests.OpenWorld;

public class CellTests
{
    /// <summary>At the lowest quality, the detailed form is for up to 140 m, and the simplified one for up to 250 m.</summary>
    [Theory]
    [InlineData(true, false, 100f)]
    [InlineData(false, true, 143f)]
    [InlineData(false, true, 400f, 160f)]
    [InlineData(true, false, 100f, 160f)]
    [InlineData(false, true, 100f, 175f)]
    [InlineData(true, true, 200f, 130f)]
    [InlineData(true, false, 200f, 100f)]
    [InlineData(false, false, 200f, 290f)]
    public void A_cell_is_visible_wherever_the_camera_comes_from(bool isDetailed, bool isSimplified, params float[] distances)
    {
        using var test = new TestGame();
        test.Game.Assets.RegisterTree("Detailed", static _ => { });
        test.Game.Assets.RegisterTree("Simplified", static _ => { });
        var cell = new SceneObject("Cell").AddComponent<DistanceLODWithProbes>(c =>
        {
            c.lod0Reference = "Detailed";
            c.lod1Reference = "Simplified";
            c.camTmpPos = distances[0] * Vector3.UnitX;
        });
        foreach (var distance in distances)
        {
            cell.camTmpPos = distance * Vector3.UnitX;
            test.Frames(60);
        }
        Assert.Equal(isDetailed, cell.currentInstanceLod0x);
        Assert.Equal(isSimplified, cell.currentInstanceLod1x);
    }
}
