namespace GameTests.Framework;

public sealed class UtilityTests
{
    [Flags]
    enum Parts
    {
        None = 0,
        A = 1,
        B = 2,
        AB = 3,
        C = 4,
    }

    [Fact]
    public void Flags_are_told_apart_from_their_combinations()
    {
        Assert.Equal(["A", "B"], Parts.AB.GetFlagNames());
        Assert.Equal(
            (true, false, false),
            (Parts.A.IsContainedInOtherFlags(), Parts.AB.IsContainedInOtherFlags(), Parts.C.IsContainedInOtherFlags())
        );
        Assert.Equal((true, false), (Parts.AB.Contains(Parts.B), Parts.B.Contains(Parts.AB)));
        Assert.Equal([true, true, true, false, false], new[] { 1, 2, long.MinValue, 0, -1 }.Select(EnumExtension.IsSingleBitSet));
        Assert.Equal(["None", "C"], EnumExtension.GetCastedEnumList<Parts>(["A", "B", "AB"]));
    }

    sealed class Loud;

    sealed class Quiet;

    [Fact]
    public void Only_classes_with_an_enabled_layer_are_logged()
    {
        using var play = new FrameworkGame();
        play.Game.Assets.Register("LogLayerSO", () =>
            new LogLayerSO
            {
                LogLayers = [new() { Name = "Loud", Enabled = true }, new() { Name = "quiet", Enabled = true }, new() { Name = "Quiet" }],
            }
        );
        LayerLogger.Log(new Quiet(), "unheard");
        LayerLogger.Log(new Loud(), "ready");
        LayerLogger.Log(new Quiet(), ActiveLogType.None, "always");
        play.Seconds(0.1f);
        Assert.Equal(["None Quiet: always", "Loud: ready"], play.Lines);
    }
}
