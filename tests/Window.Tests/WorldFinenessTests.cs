using ZarnWindow;

namespace WindowTests;

public class WorldFinenessTests
{
    const double Due = 1.0 / 60.0;

    [Fact]
    public void The_world_is_drawn_coarser_while_most_frames_are_late_and_fine_again_after_them()
    {
        var fineness = new WorldFineness();
        for (var frame = 0; frame < 600; frame++)
            fineness.Note(frame % 20 == 0 ? 0.1 : Due, Due);
        Assert.Equal(1f, fineness.Share); // A few late frames don't matter: they are normal while a place loads.

        for (var frame = 0; frame < 120; frame++)
            fineness.Note(Due * 1.5, Due);
        Assert.Equal(2f / 3f, fineness.Share);

        for (var frame = 0; frame < 3000; frame++)
            fineness.Note(Due, Due);
        Assert.Equal(1f, fineness.Share);
    }

    [Fact]
    public void What_was_too_slow_is_seldom_tried_again()
    {
        var fineness = new WorldFineness();
        var late = 0;
        const int frames = 60 * 600;
        for (var frame = 0; frame < frames; frame++)
        {
            var isLate = fineness.Share > 0.8f;
            fineness.Note(isLate ? Due * 1.2 : Due, Due);
            if (isLate)
                late++;
        }
        Assert.InRange(late, 1, frames / 50);
        Assert.InRange(fineness.Share, 0.7f, 0.8f);
    }
}
