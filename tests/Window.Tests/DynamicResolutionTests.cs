using ZarnWindow;

namespace WindowTests;

public class DynamicResolutionTests
{
    const double Due = 1.0 / 60.0;

    [Fact]
    public void The_resolution_drops_while_most_frames_are_late_and_then_recovers()
    {
        var resolution = new DynamicResolution();
        for (var frame = 0; frame < 600; frame++)
            resolution.AddFrame(frame % 20 == 0 ? 0.1 : Due, Due);
        Assert.Equal(1f, resolution.Share); // A few late frames don't matter: they are normal while a place loads.

        for (var frame = 0; frame < 120; frame++)
            resolution.AddFrame(Due * 1.5, Due);
        Assert.Equal(2f / 3f, resolution.Share);

        for (var frame = 0; frame < 3000; frame++)
            resolution.AddFrame(Due, Due);
        Assert.Equal(1f, resolution.Share);
    }

    [Fact]
    public void A_resolution_that_was_too_slow_is_seldom_tried_again()
    {
        var resolution = new DynamicResolution();
        var late = 0;
        const int frames = 60 * 600;
        for (var frame = 0; frame < frames; frame++)
        {
            var isLate = resolution.Share > 0.8f;
            resolution.AddFrame(isLate ? Due * 1.2 : Due, Due);
            if (isLate)
                late++;
        }
        Assert.InRange(late, 1, frames / 50);
        Assert.InRange(resolution.Share, 0.7f, 0.8f);
    }
}
